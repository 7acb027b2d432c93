import { useRef } from "react";
import { isRefusal } from "~/services/failure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useWaitSeconds } from "~/ui/writes/useWaitSeconds";
import { WAP_APPLY_MS } from "./wap.constants";

const LOOK_SECONDS = 5;

/**
 * Adds a network to access points, which would take it a second time and list it only after a while. When an answer was lost, the next
 * try looks for the network for as long as that may take, before it sends again.
 */
export function useAddOnce() {
  const lost = useRef<{ at: number; sent: string }>(undefined);
  const wait = useWaitSeconds();
  const { enqueueErrorSnackbar } = useSnackbar();

  return async (network: object, add: () => Promise<unknown>, isListed: () => Promise<boolean>) => {
    const sent = JSON.stringify(network);
    while (lost.current) {
      if (await isListed().catch(() => false)) {
        if (lost.current.sent === sent) return;
        enqueueErrorSnackbar("This network has been added as it was typed before. Go back to the list to change it.");
        throw new Error("The network exists with other settings");
      }
      if (Date.now() - lost.current.at > WAP_APPLY_MS) lost.current = undefined;
      else if (!(await wait(LOOK_SECONDS))) throw new Error("The form was left before the network was added");
    }
    try {
      await add();
    } catch (failure) {
      if (!isRefusal(failure)) lost.current = { at: Date.now(), sent };
      throw failure;
    }
  };
}
