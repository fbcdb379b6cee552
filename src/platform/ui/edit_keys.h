// The keys that edit a line of words, as characters among those of Input::typed() and Input::type().
#pragma once

namespace engine::edit_key {

inline constexpr char left = '\x01', right = '\x02', home = '\x03', end = '\x04';
// The same with shift held: what lies between is marked.
inline constexpr char markLeft = '\x05', markRight = '\x06', markHome = '\x0e', markEnd = '\x0f', markAll = '\x10';
inline constexpr char backspace = '\b', erase = '\x7f', copy = '\x11', cut = '\x12';
inline constexpr char next = '\t', previous = '\x0b';  // field
inline constexpr char done = '\n';

}  // namespace engine::edit_key
