/*
 * Lays one entry of a list of looks over a label and a graphic, skipping what the entry leaves
 * blank.
 */
#include "shell/spare/themes.h"

void ThemeChanger::SetTheme(int index) {
    // Kept even if the list has no such entry, so UpdateText can ask again once the list is
    // filled.
    ThemeIndex = index;
    if (index < 0 || index >= int(theameDataList.size())) return;
    const TheameData& theme = theameDataList[size_t(index)];
    if (theme.fontColor.a > 0) {
        if (TextComponent) {
            TextComponent->style.color = theme.fontColor;
            if (theme.colorOutline.a > 0) TextComponent->style.outline = theme.colorOutline;
            if (theme.colorShadow.a > 0) TextComponent->style.shadow = theme.colorShadow;
        }
        if (ImageComponent && canChangeImageColor) ImageComponent->color = theme.fontColor;
    }
    if (theme.sprite.empty() || !ImageComponent) return;
    if (auto* picture = dynamic_cast<Picture*>(ImageComponent.get())) picture->set(theme.sprite);
    if (auto* frame = dynamic_cast<Frame*>(ImageComponent.get())) frame->sprite = theme.sprite;
}
