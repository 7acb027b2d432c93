export const capitalize = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** Also lowers the rest: "POWER SAVE" is "Power save". */
export const sentenceCase = (text: string) => capitalize(text.toLowerCase());
