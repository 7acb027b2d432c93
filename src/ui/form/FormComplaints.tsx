import { useEffect } from "react";
import { useFormContext, useFormState, useWatch } from "react-hook-form";

/**
 * Stands in a form whose stored values may break a rule, or in which one choice brings rules for other fields: what bars the save
 * says so at once, although nobody has touched it.
 */
export function FormComplaints() {
  const { trigger } = useFormContext();
  const { isValid } = useFormState();
  const values = useWatch();

  // Of every field again at each change: a further one may have joined those that bar the save.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    if (!isValid) void trigger();
  }, [isValid, values, trigger]);
  return null;
}
