import type { Supported } from "../endpoints/castlineEndpoint";
import { getFieldOptions } from "../endpoints/fieldOptions";

/** Whether the unit accepts more than one value. */
export const isOffered = (supported?: Supported) =>
  Boolean((getFieldOptions("range", supported) ?? getFieldOptions("list", supported))?.showField);

/** The value for a form that shows a setting only when it is offered: what has no field must not be sent. */
export const ifOffered = <Value>(value: Value, supported?: Supported) => (isOffered(supported) ? value : undefined);
