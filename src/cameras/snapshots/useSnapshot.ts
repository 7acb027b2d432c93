import { use, useEffect, useEffectEvent, useRef, useState } from "react";
import { LocationContext } from "~/locations/LocationContext";
import { failureStatus } from "~/services/failure";
import { probePicture } from "~/services/probePicture";
import { waitSeconds } from "~/services/waitSeconds";
import { useWaitSeconds } from "~/ui/writes/useWaitSeconds";

const RETRY_SECONDS = 5;
const REFUSED = 405;

export type SnapshotState = "denied" | "disconnected" | "initial" | "loading" | "failed" | "image";

/** Either the address of a picture that the service has stored, or the picture itself. */
export type SnapshotSource =
  | { base64?: false; onFetchSnapshot(): Promise<string> }
  | { base64: true; onFetchSnapshot(): Promise<{ result: { mime: string; data: string } }> };

export type SnapshotOptions = SnapshotSource & {
  isConnected?: boolean;
  /** Each change fetches again, a second later. */
  triggeringRefetch?: unknown;
};

type Picture = { state: SnapshotState; address?: string };

/** Nothing while a stored picture can't be reached: the service names it before the device has delivered it. */
async function fetchAddress(source: SnapshotSource) {
  if (source.base64) {
    const { mime, data } = (await source.onFetchSnapshot()).result;
    return `data:${mime};base64,${data}`;
  }
  const address = await source.onFetchSnapshot();
  return (await probePicture(address)) ? address : undefined;
}

/** One still picture: what there is to show, and the ways to a new one. It stays "loading" until `onLoad` or `onError` is called. */
export function useSnapshot(options: SnapshotOptions) {
  const { base64, isConnected = true, triggeringRefetch } = options;
  const isAllowed = Boolean(use(LocationContext).locationData?.canGrabSnapshots);
  const [picture, setPicture] = useState<Picture>({ state: base64 ? "loading" : "initial" });
  const [requests, setRequests] = useState(base64 ? 1 : 0);

  function fetchSnapshot() {
    setPicture({ state: "loading" });
    setRequests((count) => count + 1);
  }

  const canFetch = isAllowed && isConnected;
  const askSource = useEffectEvent(() => fetchAddress(options));
  useEffect(() => {
    if (!requests || !canFetch) return;
    const request = new AbortController();
    const show = (next: Picture) => request.signal.aborted || setPicture(next);

    async function fetchUntilReachable() {
      show({ state: "loading" });
      let address = await askSource();
      while (!address && (await waitSeconds(RETRY_SECONDS, request.signal))) address = await askSource();
      show({ state: "loading", address });
    }
    fetchUntilReachable().catch((failure) => show({ state: base64 && failureStatus(failure) === REFUSED ? "denied" : "failed" }));
    return () => request.abort();
  }, [requests, canFetch, base64]);

  const wait = useWaitSeconds();
  const lastTrigger = useRef(triggeringRefetch);
  const fetchSoon = useEffectEvent(async () => {
    if (requests) setPicture({ state: "loading" });
    if ((await wait(1)) && requests) fetchSnapshot();
  });
  useEffect(() => {
    if (!Object.is(lastTrigger.current, triggeringRefetch)) fetchSoon();
    lastTrigger.current = triggeringRefetch;
  }, [triggeringRefetch]);

  const state: SnapshotState = !isAllowed ? "denied" : !isConnected ? "disconnected" : picture.state;
  return {
    state,
    address: canFetch ? picture.address : undefined,
    fetchSnapshot,
    onLoad: () => setPicture({ ...picture, state: "image" }),
    onError: () => setPicture({ state: "failed" }),
  };
}
