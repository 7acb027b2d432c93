/*
 * Lays out the page around a network form: a title with a back arrow, the fields in a card, and a
 * footer to cancel or save. The presence of children is the signal that the record has been read,
 * and until then a loading indicator stands in their place and saving is off. After a failed read
 * the indicator goes too, since the alert takes over and the page is left.
 */
import { type ReactNode, use } from "react";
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

export function NetworkFormFrame({ radio, isGuest, onSave, isSaveDisabled, isReadOnly, isWaiting, readFailure, children }: Props) {
  useCannotConnect(readFailure);
  // One flag serves both the button and onSubmit, so a submit that reaches the form some other way
  // than through the button saves nothing either. While children is undefined the flag is false,
  // even if isSaveDisabled is left out.
  const canSave = Boolean(children) && !isSaveDisabled && !isReadOnly;
  return (
    <PageContent<NetworkFields>
      header={<NetworkFormHeader radio={radio} isGuest={isGuest} />}
      onSubmit={(values) => canSave && onSave(values)}
      footer={<Footer canSave={canSave} isReadOnly={isReadOnly} />}
    >
      {children ? (
        <Card noBorder sx={{ display: "grid", gridTemplateColumns: "minmax(0, 1fr)", gap: 3 }}>
          {children}
        </Card>
      ) : (
        !readFailure && <PageLoadingIndicator />
      )}
      {isWaiting && <StillTrying />}
    </PageContent>
  );
}

function NetworkFormHeader({ radio, isGuest }: Pick<Props, "radio" | "isGuest">) {
  const leave = useLeaveNetworkForm();
  return <PageTitle backArrow backClickHandler={leave} {...networkFormTitles(radio, isGuest)} />;
}

function Footer({ canSave, isReadOnly }: { canSave: boolean; isReadOnly?: boolean }) {
  // The loading state is read here and not in the frame, because a context is looked up from where
  // a component is rendered, and the footer is rendered within PageContent.
  const { isLoading } = use(LegacyFormContext);
  const leave = useLeaveNetworkForm();
  return <FormActions onCancel={leave} showConfirm={!isReadOnly} confirmButtonDisabled={!canSave} isLoading={isLoading} sx={{ py: 2 }} />;
}
