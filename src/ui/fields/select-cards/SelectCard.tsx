/*
 * Draws a radio button or checkbox as a bordered card in a grid cell, the whole card being the
 * input's label. With a name, no `checked` of its own and a form around it, a card reads its state
 * from the form's value of that name; otherwise it shows what its props say. In neither case does
 * it write to the form: a press only reaches the callbacks, and whoever passes them must store the
 * choice.
 */
import Box from "@mui/material/Box";
import Checkbox from "@mui/material/Checkbox";
import FormControlLabel from "@mui/material/FormControlLabel";
import Grid, { type GridProps } from "@mui/material/Grid";
import Radio, { type RadioProps } from "@mui/material/Radio";
import type { Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { useFormContext, useWatch } from "react-hook-form";

type SelectType = "radio" | "checkbox";

export interface SelectCardProps extends Pick<RadioProps, "id" | "name" | "checked" | "disabled" | "onChange" | "onClick" | "slotProps"> {
  value?: string;
  title?: string;
  titleComponent?: ReactNode;
  children?: ReactNode;
  headerIcon?: ReactNode;
  /** The prop that holds the card's value. */
  valueKey?: "value" | "id" | "name" | "title";
  GridItemProps?: GridProps;
  selectType?: SelectType;
  onCheckboxChange?: (value: string) => void;
}

/**
 * With `valueKey` "title", a card titled "Wide" has the value "Wide". A missing prop gives "", so
 * the result is always a string.
 */
export const cardValue = (card: SelectCardProps) => card[card.valueKey ?? "value"] ?? "";

export const isChosen = (choice: unknown, value: string) => (Array.isArray(choice) ? choice.includes(value) : choice === value);

const cardStyle = ({ palette }: Theme) => ({
  display: "flex",
  alignItems: "flex-start",
  gap: 2,
  boxSizing: "border-box",
  height: "100%",
  m: 0,
  p: 2.5,
  border: 1,
  borderRadius: 1,
  borderColor: palette.mode === "dark" ? "surface.permanent" : "hsla(200, 18%, 26%, .5)",
  bgcolor: "background.default",
  ".SelectCardGroup-error &": { borderColor: "error.main" },
  "&.Mui-disabled > :last-child": { opacity: 0.5 },
});

export function SelectCard(props: SelectCardProps) {
  // There is no context outside a form, and `useWatch` needs one. Hooks may not be called
  // conditionally, so the watching has a component of its own.
  const isInForm = Boolean(useFormContext());
  // Compared with undefined because an explicit false is also the owner's decision.
  return isInForm && props.name && props.checked === undefined ? <CardFollowingForm {...props} name={props.name} /> : <Card {...props} />;
}

function CardFollowingForm(props: SelectCardProps & { name: string }) {
  return <Card {...props} checked={isChosen(useWatch({ name: props.name }), cardValue(props))} />;
}

function Card(props: SelectCardProps) {
  const { title, titleComponent, children, headerIcon, valueKey, GridItemProps, selectType, onCheckboxChange, ...controlProps } = props;
  const Control = selectType === "checkbox" ? Checkbox : Radio;
  // The label finds its input by this id, so cards that share a name each need an id of their own.
  const id = props.id ?? props.name;
  const value = cardValue(props);

  const control = (
    <Control
      {...controlProps}
      id={id}
      value={value}
      onChange={(event, checked) => {
        // A radio is left out because its `RadioGroup` reports it already; a group that passes
        // this callback to radios too would otherwise hear each press twice.
        if (selectType === "checkbox") onCheckboxChange?.(value);
        props.onChange?.(event, checked);
      }}
      sx={{ p: 0 }}
    />
  );
  const label = (
    <Box sx={{ display: "flex", flex: 1, gap: 2, minWidth: 0 }}>
      <Box sx={{ flex: 1, minWidth: 0, overflowWrap: "anywhere" }}>
        {titleComponent ?? <Typography sx={{ fontWeight: 500 }}>{title}</Typography>}
        <Typography component="div" variant="body2" color="textSecondary">
          {children}
        </Typography>
      </Box>
      {headerIcon && (
        <Box role="img" aria-hidden sx={{ color: "text.secondary" }}>
          {headerIcon}
        </Box>
      )}
    </Box>
  );

  return (
    <Grid size={{ xs: 12, md: 6, lg: 3 }} {...GridItemProps}>
      <FormControlLabel htmlFor={id} control={control} label={label} disableTypography sx={cardStyle} />
    </Grid>
  );
}
