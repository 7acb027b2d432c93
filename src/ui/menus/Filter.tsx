import ExpandMoreIcon from "@mui/icons-material/ExpandMore";
import Box from "@mui/material/Box";
import Button, { type ButtonProps } from "@mui/material/Button";
import MenuItem, { type MenuItemProps } from "@mui/material/MenuItem";
import Typography, { type TypographyProps } from "@mui/material/Typography";
import { createContext, type ReactNode, use, useId, useState } from "react";
import { sxList } from "../theme/sxList";
import { PopupList, usePopupList } from "./PopupList";

/** `filter` is the option's value and `value` its label; an option without a value gives neither. */
type FilterChoice<Value = string> = { filter?: Value; value?: string };

type Props<Value> = {
  children?: ReactNode;
  /** What the button reads until a choice is made. */
  defaultSelection?: string;
  size?: ButtonProps["size"];
  onChange?: (choice: FilterChoice<Value>) => void;
  className?: string;
  /** The button's name for screen readers and voice control. It must hold the text that is shown. */
  label?: string;
};

const FilterContext = createContext<{ selection: string; choose: (label: string, value: unknown) => void } | undefined>(undefined);

/** A button that shows the chosen one of its `FilterOption`s. */
export function Filter<Value = string>({
  children,
  defaultSelection = "",
  size = "medium",
  onChange,
  className,
  label: name,
}: Props<Value>) {
  const id = useId();
  const popup = usePopupList(`${id}list`);
  const [chosenLabel, setChosenLabel] = useState<string>();
  const selection = chosenLabel ?? defaultSelection;

  function choose(label: string, value: unknown) {
    popup.close();
    setChosenLabel(label);
    onChange?.(value === undefined || value === null ? {} : { filter: value as Value, value: label });
  }

  return (
    <div className={className}>
      <Button
        {...popup.buttonProps}
        variant="outlined"
        size={size}
        endIcon={<ExpandMoreIcon />}
        aria-label={name ?? `filter results: ${selection}`}
      >
        {selection}
      </Button>
      <PopupList
        popup={popup}
        placement="bottom-start"
        sx={{ zIndex: (theme) => theme.zIndex.modal + 1 }}
        paperProps={{ sx: { my: 1, maxHeight: "60vh", overflowY: "auto" } }}
      >
        <FilterContext value={{ selection, choose }}>{children}</FilterContext>
      </PopupList>
    </div>
  );
}

type OptionProps = Omit<MenuItemProps, "value" | "color" | "disabled" | "onClick" | "children"> & {
  label: string;
  value?: unknown;
  icon?: ReactNode;
  color?: TypographyProps["color"];
  /** Only greys the label: the option can still be chosen. */
  disabled?: boolean;
};

/** The row's tint, which the chosen and the focused one have, leaves no colour readable. */
const readableOnTint = { "&:is(.Mui-selected, .Mui-focusVisible) .MuiTypography-root": { color: "text.primary" } };

export function FilterOption({ label, value, icon, color = "primary", disabled, sx, ...props }: OptionProps) {
  const filter = use(FilterContext);
  const content = (
    <>
      {icon && <Box sx={{ display: "flex", width: 30, flexShrink: 0 }}>{icon}</Box>}
      <Typography variant="caption" color={disabled ? "textDisabled" : color}>
        {label}
      </Typography>
    </>
  );
  if (!filter) return content;

  return (
    <MenuItem
      selected={label === filter.selection}
      {...props}
      sx={sxList(!disabled && readableOnTint, sx)}
      onClick={() => filter.choose(label, value)}
    >
      {content}
    </MenuItem>
  );
}
