import type { SxProps, Theme } from "@mui/material/styles";

/** A caller's `sx` may be one style or a list: `sx={[ownStyle, ...sxList(sx)]}`. */
export const sxList = (...styles: (SxProps<Theme> | false | undefined)[]) => styles.flatMap((sx) => (Array.isArray(sx) ? sx : [sx]));
