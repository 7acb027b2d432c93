import type { ReactNode } from "react";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { NO_VALUE } from "./subscriptionRows";
import type { useProjectSubscriptions } from "./useProjectSubscriptions";

type Props = { read: ReturnType<typeof useProjectSubscriptions>; children: ReactNode };

/** After a failed read the placeholder row would say that there is no plan. Rows that are known stay. */
export function WhenSubscriptionsAreRead({ read: { subscriptions, isError, retry }, children }: Props) {
  const isUnknown = isError && subscriptions[0].subscription === NO_VALUE;
  return isUnknown ? <ReadFailure text="The subscriptions could not be read." onReload={retry} /> : children;
}
