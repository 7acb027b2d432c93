/*
 * Wraps the kit's button so that its content slides out and a spinner slides in while `loading`.
 * `aria-busy` both informs assistive technology and switches the styles.
 */
import MuiButton, { type ButtonProps } from "@mui/material/Button";
import { styled } from "@mui/material/styles";
import { CircularProgress } from "./CircularProgress";

/**
 * The loader lies over the content, which turns transparent but keeps its space, so the button
 * doesn't change width.
 */
const Root = styled(MuiButton, { name: "Button", slot: "root" })({
  transition: "all 0.3s",
  "& > .Button__content": { display: "flex", alignItems: "center", gap: "0.5rem", minHeight: "1em", transition: "all 0.3s" },
  "& > .Button__loader": {
    position: "absolute",
    inset: 0,
    display: "grid",
    placeItems: "center",
    opacity: 0,
    transform: "translateY(1rem)",
    transition: "all 0.3s",
    pointerEvents: "none",
  },
  "&[aria-busy=true]": {
    opacity: 0.5,
    "& > .Button__content": { opacity: 0, transform: "translateY(-1rem)" },
    "& > .Button__loader": { opacity: 1, transform: "none" },
  },
});

/** Unlike the kit's own button it stays usable while `loading`, if `disabled` is explicitly false. */
export function Button({ loading, disabled, startIcon, endIcon, children, ...props }: ButtonProps) {
  // `??` falls back to `loading` only when `disabled` is null or undefined. The icons are rendered
  // inside the content span so that they fade with the text.
  return (
    <Root {...props} disabled={disabled ?? Boolean(loading)} aria-busy={Boolean(loading)}>
      <span className="Button__content">
        {startIcon}
        {children}
        {endIcon}
      </span>
      <span className="Button__loader">
        {loading && <CircularProgress aria-label="Loading" size="1rem" color="primary" thickness={5} />}
      </span>
    </Root>
  );
}
