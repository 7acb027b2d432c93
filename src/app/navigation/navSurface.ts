import type { Theme } from "@mui/material/styles";

/** The navigation is dark in both themes, so what stands on it can't take the theme's ink. */
export const navSurface = ({ palette }: Theme) => ({
  color: palette.common.white,
  backgroundColor: palette.surface.permanent,
  borderRight: "1px solid rgba(0, 0, 0, 0.3)",
  "& .MuiButtonBase-root.Mui-focusVisible, & :focus-visible": { outline: `2px solid ${palette.link.navigation}`, outlineOffset: -2 },
});
