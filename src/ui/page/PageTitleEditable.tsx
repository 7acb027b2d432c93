/*
 * Shows a page title that can be switched into a small form with a save and a cancel button. The
 * owner holds both the value and `editMode`: this component reports through `onSuccess` and
 * `onDiscard`, and the owner must end the edit there. Each edit mounts a new `TitleField`, which
 * puts the current value into the form and takes the focus.
 */
import CancelIcon from "@mui/icons-material/Cancel";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { type DefaultValues, type FieldValues, type Path, type UseFormReturn, useFormContext } from "react-hook-form";
import { FormTextField, type FormTextFieldProps } from "../form/FormTextField";
import { FormV2 } from "../form/FormV2";
import { SubmitButton } from "../form/SubmitButton";
import { withSlotProps } from "../form/TextField";
import { PageTitle, type PageTitleProps } from "./PageTitle";
import { useKeySequence } from "./useKeySequence";

type FieldProps = { name: string; value?: string; TextFieldElementProps?: Partial<FormTextFieldProps> };

type Props<Values extends FieldValues> = Omit<PageTitleProps, "title" | "editor"> &
  FieldProps & {
    editMode?: boolean;
    name: Path<Values>;
    onSuccess?: (values: Values) => unknown;
    /** Called by the cancel button, and by Escape whether the title is being edited or not. */
    onDiscard?: () => void;
    saveText?: string;
    disableSubmitButton?: boolean;
    /** A form controller made elsewhere. */
    methods?: UseFormReturn<Values>;
  };

export function PageTitleEditable<Values extends FieldValues = Record<string, string>>(props: Props<Values>) {
  const {
    editMode,
    name,
    value,
    onSuccess,
    onDiscard,
    saveText = "Save",
    disableSubmitButton,
    TextFieldElementProps,
    methods,
    ...titleProps
  } = props;
  const [isSaving, setIsSaving] = useState(false);
  // The listener stays on while the title isn't being edited, so `onDiscard` has to tolerate extra
  // calls. The newest `discard` is used, and so it sees the current `isSaving`.
  useKeySequence([{ keys: ["Escape"], trigger: discard }]);

  async function save(values: Values) {
    setIsSaving(true);
    // A failed `onSuccess` still unlocks the cancel button, and its error goes on to the form. The
    // edit stays open unless the owner closes it.
    try {
      await onSuccess?.(values);
    } finally {
      setIsSaving(false);
    }
  }

  /** Not during a save: its end would close the edit that was opened next. */
  function discard() {
    if (!isSaving) onDiscard?.();
  }

  const editor = editMode && (
    <FormV2 formContext={methods} defaultValues={{ [name]: value } as DefaultValues<Values>} onSuccess={save}>
      <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
        <TitleField name={name} value={value} TextFieldElementProps={TextFieldElementProps} />
        <SubmitButton size="medium" isButtonEnabled={!disableSubmitButton} disabled={disableSubmitButton}>
          {saveText}
        </SubmitButton>
        <IconButton aria-label="Cancel" disabled={isSaving} onClick={discard}>
          <CancelIcon />
        </IconButton>
      </Stack>
    </FormV2>
  );
  return <PageTitle {...titleProps} title={value} editor={editor} />;
}

/**
 * A component of its own because `useFormContext` finds the form only from inside `FormV2`.
 */
function TitleField({ name, value = "", TextFieldElementProps: fieldProps = {} }: FieldProps) {
  const { setValue, clearErrors } = useFormContext();
  const input = useRef<HTMLInputElement>(null);

  // A form made elsewhere outlives the edit, and still holds the last discarded draft.
  const startEditing = useEffectEvent(() => {
    setValue(name, value);
    clearErrors(name);
    input.current?.focus();
  });
  // Runs at mount alone, so a `value` that changes during the edit doesn't overwrite what has been
  // typed.
  useEffect(() => startEditing(), []);

  // A visible label already names the input. Without one the placeholder does, and failing that
  // "Name".
  const htmlInput = { ref: input, "aria-label": fieldProps.label ? undefined : (fieldProps.placeholder ?? "Name") };
  return <FormTextField name={name} {...fieldProps} slotProps={withSlotProps({ htmlInput }, fieldProps.slotProps)} />;
}
