import Fade from "@mui/material/Fade";
import FormHelperText from "@mui/material/FormHelperText";
import { keyframes, styled } from "@mui/material/styles";
import type { ReactNode } from "react";
import { TransitionGroup } from "react-transition-group";

const dropIn = keyframes({ from: { transform: "translateY(-5px)" } });

const Text = styled("span")({
  // The text that leaves and the one that enters lie on each other.
  gridArea: "1 / 1",
  lineHeight: 1.2,
  marginBottom: "-1.2em",
  "@media (prefers-reduced-motion: no-preference)": { animation: `${dropIn} 0.2s ease-out` },
});

type Props = { id?: string; errorText?: ReactNode; helperText?: ReactNode };

/**
 * The text under a field. Its first line takes no room, so nothing jumps when it appears: leave four spacing units
 * between fields. Further lines, as on a phone, push the next field down rather than run into it.
 */
export function FieldMessage({ id, errorText, helperText }: Props) {
  const text = errorText || helperText;
  return (
    <FormHelperText component="div" id={id} sx={{ display: "grid", contain: "inline-size", position: "relative", top: 3, mx: 0.5, my: 0 }}>
      <TransitionGroup component={null}>
        {text ? (
          <Fade key={errorText ? "error" : "helper"}>
            <Text role="alert">{text}</Text>
          </Fade>
        ) : undefined}
      </TransitionGroup>
    </FormHelperText>
  );
}

/** For a text field's `formHelperText` slot, whose `helperText` is then a `FieldMessage`: hands on the id by which the input names it. */
export function FieldMessageSlot({ id, children }: { id?: string; children?: ReactNode }) {
  return <div id={id}>{children}</div>;
}
