import { createContext, useRef, useState } from "react";
import { currentEnvironmentName, getEnvironmentValue, loadEnvironment } from "~/services/environment";
import { API_RESET, store } from "~/services/store";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

/** What the environment that the page started in says. A switch overwrites the setting, and must leave the way back open. */
export const OffersEnvironmentSwitchContext = createContext(false);

const SETTLING_MS = 2000;

export type EnvironmentSwitch = ReturnType<typeof useEnvironmentSwitch>;

/** Chooses the service that the next sign-in goes to, for this tab. */
export function useEnvironmentSwitch() {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [currentEnvironment, setCurrentEnvironment] = useState(() => currentEnvironmentName().toLowerCase());
  const [isPending, setIsPending] = useState(false);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);

  function changeEnvironment(name: string) {
    clearTimeout(settling.current);
    setIsPending(true);
    try {
      loadEnvironment(name);
      sessionStorage.setItem("baseURL", getEnvironmentValue("API_URL"));
      sessionStorage.setItem("baseEnv", name);
      setCurrentEnvironment(name);
      store.dispatch(API_RESET);
      enqueueSuccessSnackbar(`Environment switched to ${name.toUpperCase()}. Login will use this environment.`);
      settling.current = setTimeout(() => setIsPending(false), SETTLING_MS);
    } catch {
      enqueueErrorSnackbar("Failed to change environment");
      setIsPending(false);
    }
  }

  return { currentEnvironment, isPending, changeEnvironment };
}
