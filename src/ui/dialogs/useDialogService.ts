import { useMemo, useRef, useState } from "react";
import { usePathChange } from "../routing/usePathChange";
import type { DialogOperations, DialogResult, ShownDialog } from "./DialogRecord";

type Pending = { fulfil: (result: DialogResult) => void; reject: (cancelled: false) => void };

/** The state behind either provider. A closed request keeps its fields, so that it can fade out with them. */
export function useDialogService() {
  const [{ shown, requestNumber }, setState] = useState<{ shown: ShownDialog; requestNumber: number }>({
    shown: { variant: "default", isOpen: false },
    requestNumber: 0,
  });
  const pending = useRef<Pending>(undefined);

  const operations = useMemo<DialogOperations>(() => {
    const open: DialogOperations["open"] = (request) => {
      pending.current?.reject(false);
      const answer = new Promise<DialogResult>((fulfil, reject) => {
        pending.current = { fulfil, reject };
      });
      // Nobody waits for most alerts, and being replaced by the next request is no fault to report.
      answer.catch(() => {});
      setState((state) => ({
        shown: { ...request, variant: request.variant ?? "default", isOpen: true },
        requestNumber: state.requestNumber + 1,
      }));
      return answer;
    };

    const close: DialogOperations["close"] = (cancelled, result) => {
      setState((state) => ({ ...state, shown: { ...state.shown, isOpen: false } }));
      if (cancelled) pending.current?.reject(false);
      else pending.current?.fulfil(result);
      pending.current = undefined;
    };

    return { open, openDialog: open, close };
  }, []);

  // Confirmed on another page, a question would act on something that is no longer shown.
  usePathChange(() => pending.current && operations.close(true));

  return { shown, requestNumber, operations };
}
