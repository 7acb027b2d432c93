/*
 * Draws a progress circle that assistive technology knows as "Progress", with an optional faint
 * track made of a second, full circle.
 */
import Box from "@mui/material/Box";
import MuiCircularProgress, { type CircularProgressProps } from "@mui/material/CircularProgress";
import { useThemeProps } from "@mui/material/styles";

/** `layered` draws the whole circle faintly behind the moving one; a theme may ask for it under `components.CircularProgress`. */
export function CircularProgress(ownProps: CircularProgressProps & { layered?: boolean }) {
  // Merges in the theme's defaults and takes `layered` out, so that it doesn't reach the library's
  // component.
  const { layered, ...props } = useThemeProps({ props: ownProps, name: "CircularProgress" });
  const progress = <MuiCircularProgress aria-label="Progress" {...props} />;
  if (!layered) return progress;

  // Taken from the merged props, so that both circles line up even when the theme sets the size.
  const { size, thickness, color } = props;
  return (
    <Box component="span" sx={{ position: "relative", display: "inline-block", lineHeight: 0 }}>
      <MuiCircularProgress
        aria-hidden
        variant="determinate"
        value={100}
        {...{ size, thickness, color }}
        sx={{ position: "absolute", top: 0, left: 0, opacity: 0.25 }}
      />
      {progress}
    </Box>
  );
}
