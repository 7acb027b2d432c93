import type { SxProps, Theme } from "@mui/material/styles";

/** A caller's `sx` may be one style or a list: `sx={[ownStyle, ...sxList(sx)]}`. */
export const sxList = (sx: SxProps<Theme> | undefined) => (Array.isArray(sx) ? sx : [sx]);
