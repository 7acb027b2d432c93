import type { SxProps, Theme } from "@mui/material/styles";

/** One style or many as one flat list, the later winning. */
export const sxList = (...styles: (SxProps<Theme> | false | undefined)[]) => styles.flat().filter(Boolean) as SxList;

type SxList = Extract<SxProps<Theme>, readonly unknown[]>;
