import type { Customer } from "~/services/slices/Customer";
import type { Location } from "~/services/slices/Location";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import type { DeletionType } from "./deletionRules";

/** A customer's sites can share a name, and customers have sites of the same name. */
export function DeletionTarget({ type, customer, location }: { type: DeletionType; customer: Customer; location?: Location }) {
  const lines = type === "customer" ? [customer.name, location?.name] : [location?.name, customer.name, location?.address];
  return <QuestionTarget lines={lines} />;
}
