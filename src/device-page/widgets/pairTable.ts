/**
 * The look shared by tables of labels and values, whose header row would add nothing.
 */
export const LABEL_COLUMN_WIDTH = "10rem";
export const withoutHeaderRow = { "& thead": { display: "none" } };
