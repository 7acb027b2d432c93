import { createContext, type Dispatch, type ReactNode, type SetStateAction, use, useEffect, useEffectEvent, useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type SurveyBand, useRunSiteSurveyMutation } from "./siteSurvey.slice";
import { type SiteSurveyEntry, toSurveyEntries } from "./surveyRules";

type Survey = {
  results: Partial<Record<SurveyBand, SiteSurveyEntry[]>>;
  /** Of the last request; none before the first. */
  state?: "scanning" | "refreshing" | "answered" | "failed";
};
type Surveys = Record<string, Survey | undefined>;

const SurveysContext = createContext<[Surveys, Dispatch<SetStateAction<Surveys>>]>([{}, () => {}]);

/** Keeps the surveys of the cards below it, since a card that is scrolled away is not drawn. */
export function SiteSurveyMemory({ children }: { children: ReactNode }) {
  const surveys = useState<Surveys>({});
  return <SurveysContext value={surveys}>{children}</SurveysContext>;
}

/** While the dialog is open it asks for a band that has no results yet. After a failure only `refresh` asks again. */
export function useSiteSurvey(deviceId: string, band: SurveyBand, isOpen: boolean) {
  const { customerId, locationId } = useLocationIds();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [runSiteSurvey] = useRunSiteSurveyMutation();
  const [surveys, setSurveys] = use(SurveysContext);
  const { results, state } = surveys[deviceId] ?? { results: {} };

  function update(state: Survey["state"], found?: Survey["results"]) {
    setSurveys((all) => ({ ...all, [deviceId]: { state, results: { ...all[deviceId]?.results, ...found } } }));
  }

  async function scan(kind: "scanning" | "refreshing") {
    update(kind);
    const answer = await runSiteSurvey({ customerId, deviceId, locationId, radio: band });
    const entries = toSurveyEntries(answer.data?.data?.deviceResponse?.siteSurveyResult?.[band]);
    if (entries) return update("answered", { [band]: entries });
    update("failed");
    enqueueErrorSnackbar("Failed to fetch Site Survey");
  }

  const isBusy = state === "scanning" || state === "refreshing";
  const isWanted = isOpen && !results[band] && !isBusy && state !== "failed";
  const scanFirstTime = useEffectEvent(() => scan("scanning"));
  useEffect(() => {
    if (isWanted) scanFirstTime();
  }, [isWanted]);

  return {
    siteSurveyData: results,
    initialScanPerformed: Boolean(state),
    isBusy,
    hasFailed: state === "failed",
    isLoading: state === "refreshing" || (isBusy && !results[band]),
    refresh: () => scan("refreshing"),
  };
}
