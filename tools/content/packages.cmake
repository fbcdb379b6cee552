# The restaurants' packages, assets/restaurants/NN, and the scores become what the game loads: each by itself and only
# when it changed.
# "ninja content" makes nothing but that.
find_program(SYSTEM_PYTHON python3 NO_SYSTEM_ENVIRONMENT_PATH REQUIRED)  # the one that has the system's modules
set(CONTENT_TOOL ${SYSTEM_PYTHON} ${CMAKE_SOURCE_DIR}/tools/content)
file(GLOB_RECURSE CONTENT_TOOLS CONFIGURE_DEPENDS tools/art/*.py)
foreach(module bundles draft files kitchen make package pictures tables texts variety)
    list(APPEND CONTENT_TOOLS ${CMAKE_SOURCE_DIR}/tools/content/${module}.py)
endforeach()
file(GLOB INSTRUMENTS CONFIGURE_DEPENDS assets/scores/instruments/*.txt)
file(GLOB DICTIONARIES CONFIGURE_DEPENDS assets/MultiLanguage/*.json assets/*/*/texts.csv tools/content/languages.py)
file(GLOB_RECURSE PRODUCTS CONFIGURE_DEPENDS assets/products.json)
set(JOURNEY ${CMAKE_SOURCE_DIR}/assets/restaurants/restaurants.csv)

# Runs COMMAND when one of the files that it DEPENDS on has changed, come or gone, and adds its mark to a list. With
# REMEMBERED, what it makes depends on nothing else, and all checkouts share it.
function(make_content marks name comment)
    cmake_parse_arguments(PARSE_ARGV 3 ARG "REMEMBERED" "AFTER" "COMMAND;DEPENDS")
    set(mark ${CMAKE_BINARY_DIR}/content/${name})
    file(CONFIGURE OUTPUT ${mark}.files CONTENT "${ARG_DEPENDS}")
    set(runner ${CMAKE_COMMAND} -E env BUILD=${CMAKE_BINARY_DIR} PYTHONHASHSEED=0)  # so that sets keep their order
    if(ARG_REMEMBERED)
        set(runner ${SYSTEM_PYTHON} ${CMAKE_SOURCE_DIR}/tools/sounds/remember.py ${CMAKE_BINARY_DIR} ${mark}.files)
    endif()
    add_custom_command(OUTPUT ${mark}.made COMMAND ${runner} ${ARG_COMMAND}
        COMMAND ${CMAKE_COMMAND} -E touch ${mark}.made
        DEPENDS ${ARG_DEPENDS} ${ARG_AFTER} ${mark}.files COMMENT ${comment})
    set(${marks} ${${marks}} ${mark}.made PARENT_SCOPE)
endfunction()

file(GLOB KITCHENS CONFIGURE_DEPENDS assets/restaurants/[0-9][0-9]/kitchen.json)
foreach(kitchen ${KITCHENS})
    get_filename_component(package ${kitchen} DIRECTORY)
    get_filename_component(number ${package} NAME)
    file(GLOB files CONFIGURE_DEPENDS ${package}/*.json ${package}/*.csv ${package}/*.txt
        ${package}/pictures/*.svg ${package}/make/*.py)
    make_content(PACKAGES_MADE ${number} "Making restaurant ${number}"
        COMMAND ${CONTENT_TOOL} package ${number} DEPENDS ${files} ${JOURNEY} ${CONTENT_TOOLS})
endforeach()

file(GLOB SYNTH_FILES CONFIGURE_DEPENDS tools/sounds/*.cpp tools/sounds/*.h)
file(GLOB SCORES CONFIGURE_DEPENDS assets/scores/effects/*.txt assets/scores/music/*.txt
    assets/*/*/tune.txt assets/*/*/sounds.txt)
foreach(score ${SCORES})
    file(RELATIVE_PATH name ${CMAKE_SOURCE_DIR}/assets ${score})
    string(MAKE_C_IDENTIFIER ${name} mark)
    make_content(CONTENT_MADE ${mark} "Playing ${name}" REMEMBERED AFTER make-sounds
        COMMAND $<TARGET_FILE:make-sounds> ${CMAKE_SOURCE_DIR}/assets/scores assets_made/sound ${score}
        DEPENDS ${score} ${INSTRUMENTS} ${SYNTH_FILES})
endforeach()

make_content(CONTENT_MADE shared "Making what the restaurants share"
    COMMAND ${CONTENT_TOOL} shared DEPENDS ${PACKAGES_MADE} ${DICTIONARIES} ${PRODUCTS})
add_custom_target(content ALL DEPENDS ${CONTENT_MADE})
