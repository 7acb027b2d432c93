/*
 * Flips a flag whenever the cheat code is entered and announces the new state. The flag lives in
 * the component, so a new mount starts off.
 */
import { useState } from "react";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCheatCode } from "./useCheatCode";

export function useDeveloperMode() {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [isOn, setIsOn] = useState(false);
  useCheatCode(() => {
    setIsOn(!isOn);
    if (isOn) enqueueErrorSnackbar("Developer mode is now disabled.");
    else enqueueSuccessSnackbar("Developer mode is now enabled.");
  });
  return isOn;
}
