import { useEffect, useEffectEvent, useRef, useState } from "react";
import { newSessionToken, type Place, type PlaceType, type Prediction, places } from "~/ui/places/places";

const TYPING_PAUSE_MS = 200;

/** Suggests places for what is typed, and looks up the one that is chosen. A newer keystroke or choice drops an older answer. */
export function usePlaceSearch(types: readonly PlaceType[], onFound: (place: Place) => void) {
  const [request, setRequest] = useState<{ typed: string } | { chosen: Prediction }>();
  const [predictions, setPredictions] = useState<Prediction[]>([]);
  const [hasFailed, setHasFailed] = useState(false);
  const session = useRef<string>(undefined);
  const found = useEffectEvent(onFound);

  useEffect(() => {
    if (!request) return;
    const overtaken = new AbortController();
    const { signal } = overtaken;
    session.current ??= newSessionToken();
    const options = { sessionToken: session.current, signal };

    async function suggest(text: string) {
      const suggested = text.trim() ? await places.suggest(text, { ...options, types }) : [];
      signal.throwIfAborted();
      setPredictions(suggested);
    }

    async function lookUp({ placeId }: Prediction) {
      const place = await places.details(placeId, options);
      signal.throwIfAborted();
      session.current = undefined;
      setPredictions([]);
      if (place) found(place);
    }

    const ask = () =>
      ("typed" in request ? suggest(request.typed) : lookUp(request.chosen)).then(
        () => setHasFailed(false),
        () => signal.aborted || setHasFailed(true),
      );
    const timer = setTimeout(ask, "typed" in request ? TYPING_PAUSE_MS : 0);
    return () => {
      clearTimeout(timer);
      overtaken.abort();
    };
  }, [request, types]);

  return {
    predictions,
    hasFailed,
    search: (typed: string) => setRequest({ typed }),
    choose: (chosen: Prediction) => setRequest({ chosen }),
  };
}
