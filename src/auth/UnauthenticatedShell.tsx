import type { ReactNode } from "react";
import { FlagProvider } from "~/services/flags/FlagProvider";
import { UnauthenticatedLayout } from "./UnauthenticatedLayout";
import { UnauthenticatedRoutes } from "./UnauthenticatedRoutes";
import { useLoginRedirectMemory } from "./useLoginRedirectMemory";

/** The frame of every screen that is shown before a session exists. `status` goes into the bar at the foot of the card. */
export function UnauthenticatedShell({ status }: { status?: ReactNode }) {
  useLoginRedirectMemory();
  return (
    <FlagProvider userName="unauthenticated">
      <UnauthenticatedLayout status={status}>
        <UnauthenticatedRoutes />
      </UnauthenticatedLayout>
    </FlagProvider>
  );
}
