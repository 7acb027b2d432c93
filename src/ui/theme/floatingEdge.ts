import type { Theme } from "@mui/material/styles";

/** For what floats above the page: in the dark theme a shadow gives it no edge. */
export const floatingEdge = ({ palette }: Theme) => (palette.mode === "dark" ? { border: "1px solid rgba(255, 255, 255, 0.23)" } : {});
