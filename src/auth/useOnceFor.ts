import { useEffect, useEffectEvent, useRef } from "react";

/** Runs `send` once for an id, however often React mounts the screen. For requests that use up a link or send a message. */
export function useOnceFor(id: string | undefined, send: (id: string) => unknown) {
  const sentFor = useRef<string>(undefined);
  const sendLatest = useEffectEvent(send);
  useEffect(() => {
    if (!id || sentFor.current === id) return;
    sentFor.current = id;
    sendLatest(id);
  }, [id]);
}
