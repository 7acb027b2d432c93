/** For a regular expression's set: blanks, and what copied texts bring along unseen, as direction marks and blanks without a width. */
export const UNSEEN = "\\s\\u200b\\u200e\\u200f\\u202a-\\u202e\\u2060\\u2066-\\u2069\\ufeff";

const EDGES = new RegExp(`^[${UNSEEN}]+|[${UNSEEN}]+$`, "g");

/** Without what is unseen at its ends. */
export const tidyText = (text: string) => text.replace(EDGES, "");
