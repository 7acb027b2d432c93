import Fade from "@mui/material/Fade";
import FormHelperText from "@mui/material/FormHelperText";
import { keyframes, styled } from "@mui/material/styles";
import type { ReactNode } from "react";
import { TransitionGroup } from "react-transition-group";

const dropIn = keyframes({ from: { transform: "translateY(-5px)" } });

const Text = styled("span")({
  position: "absolute",
  display: "inline-block",
  lineHeight: 1.2,
  "@media (prefers-reduced-motion: no-preference)": { animation: `${dropIn} 0.2s ease-out` },
});

type Props = { id?: string; errorText?: ReactNode; helperText?: ReactNode };

/** The line under a field. It takes no room, so nothing jumps when it appears: leave four spacing units between fields. */
export function FieldMessage({ id, errorText, helperText }: Props) {
  const text = errorText || helperText;
  return (
    <FormHelperText component="div" id={id} sx={{ position: "relative", top: 3, mx: 0.5, my: 0 }}>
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
