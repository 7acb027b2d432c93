import { useRef } from "react";
import { carriedOut } from "~/services/carriedOut";
import { storedRecord } from "~/services/storedRecord";
import { type ShowroomCodes, subscriptionCodesApi, useSendConnectInvite } from "./subscriptionCodes.slice";

const { getSubscriptionsCodesV1 } = subscriptionCodesApi.endpoints;

function codesIn({ subscriptionCodes }: { subscriptionCodes?: ShowroomCodes } = {}) {
  const { consumedCodes = [], unconsumedCodes = [] } = subscriptionCodes?.generatedCodes ?? {};
  return [...consumedCodes, ...unconsumedCodes];
}

/** Sends a new invitation. Each takes one of the company's plans, so the next try after a lost answer must not send a second. */
export function useSendNewInvite() {
  const listed = getSubscriptionsCodesV1.useQueryState().currentData;
  const [sendInvite] = useSendConnectInvite();
  const earlierIds = useRef<string[]>([]);
  const wasLost = useRef(false);

  return async (email: string) => {
    // After a lost answer the list may have the new invitation already.
    if (!wasLost.current) earlierIds.current = codesIn(listed).map(({ id }) => id);
    const send = () => sendInvite({ sku: "KT-CONNECT", inviteEmail: email, inviteCode: "" }).unwrap();
    async function find() {
      const codes = codesIn(await storedRecord(getSubscriptionsCodesV1, undefined).read());
      return codes.find(({ id, invitedEmail }) => invitedEmail === email && !earlierIds.current.includes(id));
    }
    await carriedOut<unknown>(send, find, wasLost);
    wasLost.current = false;
  };
}
