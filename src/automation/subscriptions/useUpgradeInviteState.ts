/*
 * Collects the feature flags, the offered plans, the invite, the account's connection status and
 * the subscriptions, and lets zephraOffer or planOffer decide from them. The connection status
 * depends on the account, whose common name is its key. The dialog's open flag is kept here too,
 * beside a refetch for use after an invite.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { isFirstLoad } from "~/services/isFirstLoad";
import { deviceAddress } from "~/services/session/addresses";
import { useUser } from "~/services/session/UserContext";
import { useLocationAutomationAccount } from "../account/useLocationAutomationAccount";
import { useGetSubscriptionsV1Query } from "./subscriptions.slice";
import {
  useGetAccountsAutomationLegacyUpgradesLocationIdV1Query,
  useGetAccountsCertificatesCommonNameConnectStatusV1Query,
} from "./upgradeInvites.slice";
import { planOffer, zephraOffer } from "./upgradeOffer";
import { useProjectSubscriptions } from "./useProjectSubscriptions";

/**
 * A cached answer is used again on mount unless it is more than 30 seconds old.
 */
const FRESH = { refetchOnMountOrArgChange: 30 };

/** The plans that the user's company may offer. */
export function useOfferedPlans() {
  const dCode = useUser().user?.dCode;
  // Without a dCode, as before the user is known, no request is sent.
  return useGetSubscriptionsV1Query(dCode ? { dCode } : skipToken);
}

/** Whether the location's customer can be invited to an upgrade, and the hint that goes with it. */
export function useUpgradeInviteState(locationId: string) {
  const { customerId } = useLocationIds();
  const [isOnlyDomestic] = useSplitTreatment(FeatureFlag.disableInternationalInviteUpgrades);
  const [zephraInviteUpgradeEnabled] = useSplitTreatment(FeatureFlag.showZephraInviteUpgrade);
  const [inviteUpgradeOpened, setInviteUpgradeOpened] = useState(false);

  const plans = useOfferedPlans();
  const invite = useGetAccountsAutomationLegacyUpgradesLocationIdV1Query({ locationId }, FRESH);
  const account = useLocationAutomationAccount(locationId).data?.account;
  // A name of blanks only becomes "" and counts as no name.
  const commonName = account?.commonName?.trim();
  // Without a name this query isn't started. RTK Query throws on refetching such a query, which is
  // why refetch below checks the name first.
  const connectRead = useGetAccountsCertificatesCommonNameConnectStatusV1Query(commonName ? { commonName } : skipToken, FRESH);
  const { subscriptions } = useProjectSubscriptions(false);

  const isLoading = isFirstLoad(invite);
  const inviteStatus = invite.currentData?.status;
  // The plans are waited for only under the domestic restriction, since nothing else here depends
  // on them.
  const statusUnlessFailed = isLoading || (isOnlyDomestic && isFirstLoad(plans)) ? "loading" : inviteStatus;
  const connect = connectRead.currentData;
  // With the Zephra flag on, the connection status alone decides. Otherwise an invite error
  // outranks "loading" and any status. Only an isDomestic of exactly false bars the company, so
  // plans that are not known yet don't.
  const offer = zephraInviteUpgradeEnabled
    ? zephraOffer(connect)
    : planOffer({
        status: invite.error ? "failed" : statusUnlessFailed,
        isBarredAbroad: isOnlyDomestic && plans.currentData?.isDomestic === false,
        connect,
        subscriptions,
      });

  return {
    ...offer,
    isLoading,
    inviteStatus,
    inviteUpgradeOpened,
    setInviteUpgradeOpened,
    zephraInviteUpgradeEnabled,
    zephraUpgradeLink: deviceAddress({ customerId, locationId, deviceId: account?.controllerId ?? "" }, "update-keystead"),
    /** Rejects when the invite status can't be read. */
    refetch() {
      // An invite changes the tier state too.
      if (commonName) connectRead.refetch();
      // The promise follows the invite alone; a caller isn't told how the read of the connection
      // status went.
      return invite.refetch().unwrap();
    },
  };
}
