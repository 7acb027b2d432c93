/*
 * Lets the user choose one card or several, and shows the label and error around them. A group
 * without a `value` prop is first bound to a form field; both kinds then meet in `CardChoice`,
 * which clones the cards with their state and callbacks. A press comes back to `choose`, which
 * works out the new choice and hands it to the form, if bound, and then to `onChange`.
 */
import FormControl from "@mui/material/FormControl";
import FormGroup from "@mui/material/FormGroup";
import FormHelperText from "@mui/material/FormHelperText";
import FormLabel from "@mui/material/FormLabel";
import Grid, { type GridProps } from "@mui/material/Grid";
import RadioGroup from "@mui/material/RadioGroup";
import type { SxProps, Theme } from "@mui/material/styles";
import { Children, cloneElement, isValidElement, type ReactNode, type Ref, useId } from "react";
import type { Control, FieldPath, FieldValues } from "react-hook-form";
import { useFormField } from "~/ui/form/useFormField";
import { cardValue, isChosen, type SelectCardProps } from "./SelectCard";

type Choice =
  | { selectType: "radio"; value?: string; onChange?: (value: string) => void }
  | { selectType: "checkbox"; value?: string[]; onChange?: (values: string[]) => void };

type Props = Choice & {
  name: string;
  children: ReactNode;
  label?: ReactNode;
  required?: boolean;
  disabled?: boolean;
  GridProps?: GridProps;
  sx?: SxProps<Theme>;
};

type BoundProps<Values extends FieldValues> = Props & { name: FieldPath<Values>; control?: Control<Values> };

/** A choice among `SelectCard`s, kept in the form under `name`. Given a `value`, it needs no form: the caller keeps the choice. */
export function SelectCardGroup<Values extends FieldValues>(props: BoundProps<Values>) {
  // The key's presence decides, not its content: a caller who passes `value={undefined}` still
  // keeps the choice and gets no form binding.
  return "value" in props ? <CardChoice {...props} /> : <BoundCardChoice {...props} />;
}

/**
 * Every checkbox group shares this one empty list, so a choice must never be changed in place;
 * `choose` builds a new list each time.
 */
const NOTHING_CHOSEN = { radio: "", checkbox: [] };

function BoundCardChoice<Values extends FieldValues>(props: BoundProps<Values>) {
  const { name, control, required, selectType } = props;
  const [field] = useFormField({ name, required }, NOTHING_CHOSEN[selectType] as string | string[], control as Control | undefined);
  // A refused submit moves the focus to this input, and so scrolls to the message.
  const frameRef = (frame: HTMLElement | null) => void field.ref(frame?.querySelector("input:not(:disabled)"));
  return (
    <CardChoice {...({ ...props, value: field.value } as Props)} errorText={field.errorText} store={field.setValue} frameRef={frameRef} />
  );
}

type FormBinding = { errorText?: ReactNode; store?: (choice: string | string[]) => void; frameRef?: Ref<HTMLDivElement> };

function CardChoice(props: Props & FormBinding) {
  const { name, selectType, children, label, required = false, disabled = false, GridProps, sx, errorText, store, frameRef } = props;
  const labelId = useId();

  // A radio's value replaces the last one. A checkbox's is toggled: with ["Wide"] chosen, "N"
  // gives ["Wide", "N"], and "Wide" then gives ["N"]. Newly chosen values go to the end, so the
  // list is in order of choosing, not of the cards.
  function choose(value: string) {
    if (props.selectType === "radio") {
      store?.(value);
      props.onChange?.(value);
    } else {
      const before = props.value ?? [];
      const values = before.includes(value) ? before.filter((other) => other !== value) : [...before, value];
      store?.(values);
      props.onChange?.(values);
    }
  }

  // `toArray` flattens arrays and drops empty children, and the filter drops plain text. A
  // fragment is not opened, so cards must not be wrapped in one.
  const cards = Children.toArray(children)
    .filter(isValidElement<SelectCardProps>)
    .map((card, index) => {
      // Read before cloning, then passed as `value` with `valueKey` reset: a checkbox whose value
      // is its own name would lose it on taking the group's name.
      const value = cardValue(card.props);
      const cardName = card.props.name ?? name;
      // The second card of "range" gets the id "range-1", so inserting a card shifts the ids after
      // it. Setting `checked` also stops a card from watching the form itself.
      return cloneElement(card, {
        id: card.props.id ?? `${cardName}-${index}`,
        name: selectType === "radio" ? cardName : name,
        value,
        valueKey: "value",
        checked: isChosen(props.value, value),
        disabled: disabled || card.props.disabled,
        selectType,
        onCheckboxChange: choose,
      });
    });
  const grid = (
    <Grid container spacing={2} {...GridProps}>
      {cards}
    </Grid>
  );
  // The cards' border rule looks for this class on an ancestor and turns red under it.
  const groupProps = {
    "aria-labelledby": label ? labelId : undefined,
    className: errorText ? "SelectCardGroup-error" : undefined,
    sx: { flexWrap: "nowrap" },
  };

  return (
    <FormControl ref={frameRef} fullWidth error={Boolean(errorText)} sx={sx}>
      {label && (
        <FormLabel id={labelId} required={required} sx={{ mb: 1.5 }}>
          {label}
        </FormLabel>
      )}
      {selectType === "radio" ? (
        <RadioGroup {...groupProps} name={name} value={props.value ?? ""} onChange={(_event, value) => choose(value)}>
          {grid}
        </RadioGroup>
      ) : (
        <FormGroup {...groupProps} role="group">
          {grid}
        </FormGroup>
      )}
      {errorText && <FormHelperText role="alert">{errorText}</FormHelperText>}
    </FormControl>
  );
}
