import type { QueryKey } from "@tanstack/react-query";
import { type ReactNode, useState } from "react";
import type { FieldValues } from "react-hook-form";
import { useDevice } from "~/device-page/DeviceContext";
import { queryClient } from "~/services/queryClient";
import { takeTurn } from "~/services/requestOrder";
import { waitSeconds } from "~/services/waitSeconds";
import { FormComplaints } from "~/ui/form/FormComplaints";
import { Footer } from "~/ui/older/form/Footer";
import { FormPage } from "~/ui/older/form/FormPage";
import { ENDPOINTS_KEY } from "../endpoints/castlineEndpoint";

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
  const [isRefreshing, setIsRefreshing] = useState(false);
  const { deviceId, onUpdateDevice } = useDevice();

  async function readAgain() {
    setIsRefreshing(true);
    await waitSeconds(APPLYING_SECONDS);
    const staleKeys = alsoRefresh ? [[ENDPOINTS_KEY], alsoRefresh] : [[ENDPOINTS_KEY]];
    await Promise.all(staleKeys.map((queryKey) => queryClient.invalidateQueries({ queryKey })));
    onUpdateDevice();
    setIsRefreshing(false);
  }

  async function save(formValues: Values) {
    // A save outlasts its page. Opened again meanwhile, the page reads only when all of it has been sent.
    const isSaved = await takeTurn(deviceId, () => onSubmit(formValues));
    // Not part of the save: who has read that it succeeded types on.
    if (isSaved) void readAgain();
    return isSaved;
  }

  const footer = (
    <Footer
      closeButtonContent="reset"
      confirmButtonContent="save"
      confirmButtonDisabled={disabled || loading || isRefreshing}
      onCancel={onCancel ?? (() => setResets(resets + 1))}
    />
  );
  return (
    <FormPage key={resets} noPadding className="CASTLINEForm" values={values} footer={footer} onSubmit={save}>
      {children}
      <FormComplaints />
    </FormPage>
  );
}
