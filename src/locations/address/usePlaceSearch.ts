import { useEffect, useRef, useState } from "react";
import { waitSeconds } from "~/services/waitSeconds";
import { newSessionToken, type PlaceType, type Prediction, places } from "~/ui/places/places";

const TYPING_PAUSE_SECONDS = 0.2;

/** Suggests places for what is typed, and looks up the one that is chosen. A newer keystroke or choice drops an older answer. */
export function usePlaceSearch(types: readonly PlaceType[]) {
  const [predictions, setPredictions] = useState<Prediction[]>([]);
  const [isSuggesting, setIsSuggesting] = useState(false);
  const [isLookingUp, setIsLookingUp] = useState(false);
  const [problem, setProblem] = useState<string>();
  const session = useRef<string>(undefined);
  const latest = useRef<AbortController>(undefined);

  useEffect(() => () => latest.current?.abort(), []);

  function begin() {
    latest.current?.abort();
    latest.current = new AbortController();
    session.current ??= newSessionToken();
    return { sessionToken: session.current, signal: latest.current.signal };
  }

  return {
    predictions,
    /** Until the answer has come, `predictions` are those of an earlier text. */
    isSuggesting,
    isLookingUp,
    problem,

    async suggest(text: string) {
      const options = begin();
      setIsLookingUp(false);
      setIsSuggesting(Boolean(text.trim()));
      if (!text.trim()) {
        setPredictions([]);
        setProblem(undefined);
        return;
      }
      if (!(await waitSeconds(TYPING_PAUSE_SECONDS, options.signal))) return;
      const found = await places.suggest(text, { ...options, types }).catch(() => undefined);
      if (options.signal.aborted) return;
      setIsSuggesting(false);
      setProblem(found ? undefined : "The address search is not answering. Please try again.");
      if (found) setPredictions(found);
    },

    /** Answers nothing when the place has been typed over meanwhile, and rejects when it can't be read. */
    async lookUp({ placeId }: Prediction) {
      const options = begin();
      setIsSuggesting(false);
      setIsLookingUp(true);
      setPredictions([]);
      setProblem(undefined);
      try {
        const place = await places.details(placeId, options);
        session.current = undefined;
        return options.signal.aborted ? undefined : place;
      } catch (failure) {
        if (options.signal.aborted) return undefined;
        setProblem("This address could not be looked up. Choose it again, or save it as it stands.");
        throw failure;
      } finally {
        if (!options.signal.aborted) setIsLookingUp(false);
      }
    },
  };
}
