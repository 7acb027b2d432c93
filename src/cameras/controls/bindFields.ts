/** `{...field("mirror")}` gives a control that field's value, and writes that one field when it changes. */
export type FieldBinder<Settings> = <Field extends keyof Settings>(
  name: Field,
) => { value: Settings[Field]; onChange(value: NonNullable<Settings[Field]>): void };

export function bindFields<Settings>(settings: Settings, write: (changes: Partial<NoInfer<Settings>>) => void): FieldBinder<Settings> {
  return (name) => ({ value: settings[name], onChange: (value) => write({ [name]: value } as unknown as Partial<Settings>) });
}

/** The record as it will be once the writes under way have succeeded. */
export function withChanges<Settings extends object>(stored: Settings, underWay: Partial<Settings>[]): Settings {
  return Object.assign({}, stored, ...underWay);
}
