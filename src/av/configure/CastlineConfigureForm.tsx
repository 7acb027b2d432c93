import type { QueryKey } from "@tanstack/react-query";
import { type ReactNode, useState } from "react";
import type { FieldValues } from "react-hook-form";
import { useDevice } from "~/device-page/DeviceContext";
import { queryClient } from "~/services/queryClient";
import { afterTurns } from "~/services/requestOrder";
import { waitSeconds } from "~/services/waitSeconds";
import { Footer } from "~/ui/legacy-form/Footer";
import { FormPage } from "~/ui/legacy-form/FormPage";
import { saveInTurn } from "../controller/saveOrder";
import { latencyTurns } from "../endpoints/supported";
import { ENDPOINTS_KEY } from "../endpoints/useCastlineUnitEndpoints";

// The controller reports the old values for a moment after it has accepted new ones.
const APPLYING_SECONDS = 2;

type Props<Values> = {
  /** Answers true when something was saved and the page's data are to be read again. It shows its own messages. */
  onSubmit(values: Values): Promise<boolean | undefined>;
  /** The latest values read: untouched fields follow them, edited fields stay. */
  values?: Values;
  /** A read of the page's own, to be made again with the endpoint records. */
  alsoRefresh?: QueryKey;
  disabled?: boolean;
  loading?: boolean;
  /** Replaces what "reset" does. */
  onCancel?(): void;
  children: ReactNode;
};

/** The frame of the configure pages of the controller and its units. */
export function CastlineConfigureForm<Values extends FieldValues>(props: Props<Values>) {
  const { onSubmit, values, alsoRefresh, disabled, loading, onCancel, children } = props;
  const [resets, setResets] = useState(0);
  const { deviceId, onUpdateDevice } = useDevice();

  async function apply(formValues: Values) {
    if ((await onSubmit(formValues)) !== true) return false;
    await waitSeconds(APPLYING_SECONDS);
    return true;
  }

  function readAgain() {
    const staleKeys = alsoRefresh ? [[ENDPOINTS_KEY], alsoRefresh] : [[ENDPOINTS_KEY]];
    return Promise.all(staleKeys.map((queryKey) => queryClient.invalidateQueries({ queryKey })));
  }

  async function save(formValues: Values) {
    if (!(await saveInTurn(deviceId, () => apply(formValues)))) return;
    await readAgain();
    onUpdateDevice();
  }

  function reset() {
    setResets(resets + 1);
    // A latency that was tried out has reached the unit, and the field must not deny it.
    afterTurns(latencyTurns(deviceId), readAgain);
  }

  const footer = (
    <Footer
      closeButtonContent="reset"
      confirmButtonContent="save"
      confirmButtonDisabled={disabled || loading}
      onCancel={onCancel ?? reset}
    />
  );
  return (
    <FormPage key={resets} noPadding className="CASTLINEForm" values={values} footer={footer} onSubmit={save}>
      {children}
    </FormPage>
  );
}
