import { styled } from "@mui/material/styles";
import { type ComponentProps, type ReactNode, use, useEffectEvent, useLayoutEffect, useRef } from "react";
import { colors, sizes } from "../../theme/ThemeTokens";
import { LegacyFormContext } from "../form/LegacyFormContext";
import { chipLook } from "./fieldLook";
import { registerEntry } from "./useFormEntry";

type Props<Value> = Omit<ComponentProps<"input">, "onChange" | "type" | "value" | "ref" | "children"> & {
  label?: ReactNode;
  value?: Value;
  variant?: "default" | "chip";
  onChange?: (value: Value) => void;
};

const Label = styled("label")(({ theme }) => ({
  display: "flex",
  alignItems: "center",
  gap: sizes.small,
  padding: `${sizes.xxsmall} 0`,
  fontWeight: 400,
  cursor: "pointer",
  "& input": { flexShrink: 0, width: 20, height: 20, margin: 0, accentColor: theme.palette.primary.main, cursor: "inherit" },
  "&[data-variant=chip]": { ...chipLook(theme), "& input": { position: "absolute", opacity: 0 } },
  "&:has(:disabled)": { color: colors.gray.mid, cursor: "not-allowed" },
}));

/** The checked radio of a group holds the group's entry in the form, its `value` keeping its type. */
export function LegacyRadio<Value extends string | number | boolean = string>({
  label,
  value,
  variant = "default",
  className,
  onChange,
  ...inputProps
}: Props<Value>) {
  const { name, checked, defaultChecked } = inputProps;
  const form = use(LegacyFormContext);
  const element = useRef<HTMLInputElement>(null);
  const withdraw = useRef<() => void>(undefined);

  function register() {
    withdraw.current = registerEntry(form, name, { value, isComplete: true });
  }

  // The browser unchecks a radio without an event, so the element is the only one who knows.
  const registerIfChecked = useEffectEvent(() => element.current?.checked && register());
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these may change what the group's entry should be
  useLayoutEffect(() => {
    registerIfChecked();
    return () => withdraw.current?.();
  }, [name, value, checked, defaultChecked]);

  return (
    <Label className={className} data-variant={variant}>
      <input
        {...inputProps}
        ref={element}
        type="radio"
        value={value === undefined ? undefined : String(value)}
        onChange={() => {
          if (checked === undefined) register();
          onChange?.(value as Value);
        }}
      />
      {label}
    </Label>
  );
}
