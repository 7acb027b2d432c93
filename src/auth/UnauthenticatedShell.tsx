import { type ReactNode, useEffect, useState } from "react";
import { getEnvironmentValue } from "~/services/environment";
import { FlagProvider } from "~/services/flags/FlagProvider";
import { forgetLastUser } from "~/services/session/endSession";
import { OffersEnvironmentSwitchContext } from "./developer/useEnvironmentSwitch";
import { UnauthenticatedLayout } from "./UnauthenticatedLayout";
import { UnauthenticatedRoutes } from "./UnauthenticatedRoutes";
import { useLoginRedirectMemory } from "./useLoginRedirectMemory";

/** The frame of every screen that is shown before a session exists. `status` goes into the bar at the foot of the card. */
export function UnauthenticatedShell({ status }: { status?: ReactNode }) {
  useEffect(forgetLastUser, []);
  useLoginRedirectMemory();
  const [offersEnvironmentSwitch] = useState(() => getEnvironmentValue("SHOW_ENV_TOGGLE") === "true");
  return (
    <FlagProvider userName="unauthenticated">
      <UnauthenticatedLayout status={status}>
        <OffersEnvironmentSwitchContext value={offersEnvironmentSwitch}>
          <UnauthenticatedRoutes />
        </OffersEnvironmentSwitchContext>
      </UnauthenticatedLayout>
    </FlagProvider>
  );
}
