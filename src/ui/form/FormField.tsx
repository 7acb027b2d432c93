import { FormChoice, type FormChoiceProps } from "./FormChoice";
import { FormRadioGroup, type FormRadioGroupProps } from "./FormRadioGroup";
import { FormTextField, type FormTextFieldProps } from "./FormTextField";

type TextType = "text" | "password" | "search" | "number" | "email" | "tel" | "url" | "time" | "date" | "select";

export type FormFieldProps<Option = object> =
  | (FormTextFieldProps<Option> & { type?: TextType })
  | (FormChoiceProps & { options?: undefined })
  | (FormRadioGroupProps<Option> & { type: "radio" });

/**
 * One control, bound by `name` to the surrounding form. The caller's props override the binding:
 * an `onChange` replaces the update, while `onValueChange` only hears of it.
 */
export function FormField<Option extends object>(props: FormFieldProps<Option>) {
  if (props.type === "radio" && props.options) {
    const { type, ...groupProps } = props;
    return <FormRadioGroup {...groupProps} />;
  }
  return isChoice(props) ? <FormChoice {...props} /> : <FormTextField {...(props as FormTextFieldProps<Option>)} />;
}

const isChoice = (props: { type?: string }): props is FormChoiceProps => ["checkbox", "radio", "switch"].includes(props.type ?? "");
