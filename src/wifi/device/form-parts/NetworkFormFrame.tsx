import Box from "@mui/material/Box";
import { type ReactNode, use, useEffectEvent, useLayoutEffect } from "react";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { FormActions } from "~/ui/form/FormActions";
import { Card } from "~/ui/older/Card";
import { LegacyFormContext } from "~/ui/older/form/LegacyFormContext";
import { PageContent } from "~/ui/page/PageContent";
import { PageTitle } from "~/ui/page/PageTitle";
import { networkFormTitles, useLeaveNetworkForm } from "../networkForms";
import type { RadioKey } from "../radios";
import { StillTrying } from "../StillTrying";
import type { NetworkFields } from "./networkFields";
import { useCannotConnect } from "./useNetworkOutcomes";

type Props = {
  /** Absent for a new network. */
  radio?: RadioKey;
  isGuest: boolean;
  /** Told what the fields hold when they appear. */
  onStart(values: NetworkFields): void;
  onSave(values: NetworkFields): Promise<unknown>;
  isSaveDisabled?: boolean;
  isReadOnly?: boolean;
  /** For a call that the retry policy may be repeating. */
  isWaiting?: boolean;
  /** Told in an alert, after which the page is left. */
  readFailure?: unknown;
  /** The fields; absent while the record is read. */
  children?: ReactNode;
};

export function NetworkFormFrame({ radio, isGuest, onStart, onSave, isSaveDisabled, isReadOnly, isWaiting, readFailure, children }: Props) {
  useCannotConnect(readFailure);
  const canSave = Boolean(children) && !isSaveDisabled && !isReadOnly;
  return (
    <PageContent<NetworkFields>
      onSubmit={(values) => canSave && onSave(values)}
      footer={<Footer canSave={canSave} isReadOnly={isReadOnly} />}
    >
      <NetworkFormHeader radio={radio} isGuest={isGuest} />
      {children ? (
        <Card noBorder sx={{ display: "grid", gridTemplateColumns: "minmax(0, 1fr)", gap: 3 }}>
          {children}
          <StartingValues onStart={onStart} />
        </Card>
      ) : (
        !readFailure && <PageLoadingIndicator />
      )}
      {isWaiting && <StillTrying />}
    </PageContent>
  );
}

/** Stands after the fields, which have then made their entries. */
function StartingValues({ onStart }: Pick<Props, "onStart">) {
  const { inputs = {} } = use(LegacyFormContext);
  const start = useEffectEvent(() => {
    const values = Object.entries(inputs).map(([name, { value }]) => [name, value]);
    onStart(Object.fromEntries(values));
  });
  useLayoutEffect(() => start(), []);
  return null;
}

function NetworkFormHeader({ radio, isGuest }: Pick<Props, "radio" | "isGuest">) {
  const leave = useLeaveNetworkForm();
  return (
    <Box sx={{ py: 3 }}>
      <PageTitle backArrow backClickHandler={leave} {...networkFormTitles(radio, isGuest)} />
    </Box>
  );
}

function Footer({ canSave, isReadOnly }: { canSave: boolean; isReadOnly?: boolean }) {
  const { isLoading } = use(LegacyFormContext);
  const leave = useLeaveNetworkForm();
  return <FormActions onCancel={leave} showConfirm={!isReadOnly} confirmButtonDisabled={!canSave} isLoading={isLoading} sx={{ py: 2 }} />;
}
