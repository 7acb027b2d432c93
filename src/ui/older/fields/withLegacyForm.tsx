/*
 * Hands a component the enclosing form's context as its `form` prop, which replaces a `form` the
 * caller passes, being set after the spread.
 */
import { type ComponentType, use } from "react";
import { LegacyFormContext, type LegacyFormRegistry } from "../form/LegacyFormContext";

export type WithForm = { form: Partial<LegacyFormRegistry> };

export function withLegacyForm<Props extends object>(Component: ComponentType<Props & WithForm>) {
  return function WithLegacyForm(props: Props) {
    return <Component {...props} form={use(LegacyFormContext)} />;
  };
}
