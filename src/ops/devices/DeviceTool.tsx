import type { ReactNode } from "react";
import type { DefaultValues, FieldValues } from "react-hook-form";
import { FormV2 } from "~/ui/form/FormV2";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { OpsToolPage } from "../OpsToolPage";

type Props<Values> = {
  page: string;
  title: string;
  defaultValues?: DefaultValues<Values>;
  /** Must reject when it fails: `unwrap()` each request. */
  run: (values: Values) => Promise<unknown>;
  successText: string;
  /** In place of the service's own words. */
  describeFailure?: (failure: unknown) => string;
  children: ReactNode;
};

/** A page of one form that gives one order and says how it went. The form keeps its values either way. */
export function DeviceTool<Values extends FieldValues>({
  page,
  title,
  defaultValues,
  run,
  successText,
  describeFailure,
  children,
}: Props<Values>) {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar({ preventDuplicate: false });
  const reportFailure = useApiErrorSnackbar();

  async function submit(values: Values) {
    try {
      await run(values);
      enqueueSuccessSnackbar(successText);
      return true;
    } catch (failure) {
      if (describeFailure) enqueueErrorSnackbar(describeFailure(failure));
      else reportFailure(failure);
    }
  }

  return (
    <OpsToolPage page={page} title={title}>
      <FormV2 defaultValues={defaultValues} onSuccess={submit} style={{ display: "flex", flexDirection: "column", gap: 28 }}>
        {children}
      </FormV2>
    </OpsToolPage>
  );
}
