/*
 * Reads a network and its site, shows the form for them and returns to the site's Wi-Fi page after
 * a successful save. The page component makes an address from the route, `OneNetwork` chooses
 * between waiting, failure and form, and `NetworkTemplateForm` holds the form state and the save.
 * Keys on the two inner components decide when that state is thrown away.
 */
import Alert from "@mui/material/Alert";
import { useState } from "react";
import { useNavigate, useParams } from "react-router";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { SsidOverwriteDialog } from "../list/SsidOverwriteDialog";
import type { NetworkAddress } from "../save/useNetworkTemplateSubmit";
import { NetworkTemplateFormBody } from "./NetworkTemplateFormBody";
import type { NetworkTemplateFormValues } from "./NetworkTemplateFormValues";
import { type OpenedNetwork, readOpenedNetwork } from "./readOpenedNetwork";
import { type NetworkFormSite, useNetworkFormSite } from "./useNetworkFormSite";
import { useNetworkTemplateForm } from "./useNetworkTemplateForm";

function NetworkTemplateForm({ address, site, network }: { address: NetworkAddress; site: NetworkFormSite; network: OpenedNetwork }) {
  const formControls = useNetworkTemplateForm(address, site, network);
  const navigate = useNavigate();
  const isStillShown = useIsStillShown();
  // The form is shown but locked while the network's settings are unread or the site has work
  // under way.
  const isResting = !network.ssidDetails || Boolean(site.siteWork);

  async function save(values: NetworkTemplateFormValues) {
    // `isStillShown` is asked after the wait, because the user may have left during the save and
    // must not be pulled from another page. A falsy result keeps the form open with what was
    // typed.
    if ((await formControls.onSubmit(values)) && isStillShown()) navigate(site.wfmLink);
  }

  // Both ways out of the dialog end here: closing it turns sharing off, confirming turns it on.
  // Only the form value changes; it goes out with the other values at the next save.
  function settleSharing(isShared: boolean) {
    formControls.setIsSSIDOverwriteDialogOpen(false);
    formControls.formContext.setValue("isKTSharedSSID", isShared);
  }

  // Saving needs more than an unlocked form: at least one carrier and no save already running.
  return (
    <>
      <FormV2 formContext={formControls.formContext} onSuccess={save}>
        <NetworkTemplateFormBody formControls={formControls} disabled={isResting} />
        <FormActions
          rightAligned
          confirmButtonContent="Save Changes"
          confirmButtonDisabled={isResting || formControls.carriers.length === 0 || formControls.isSubmitting}
          onCancel={() => navigate(site.wfmLink)}
        />
      </FormV2>
      {formControls.isSSIDOverwriteDialogOpen && (
        <SsidOverwriteDialog
          open
          cloudSsidTemplateId={address.cloudSsidTemplateId}
          formControls={formControls}
          onClose={() => settleSharing(false)}
          onSubmit={() => settleSharing(true)}
        />
      )}
    </>
  );
}

function OneNetwork(address: NetworkAddress) {
  const site = useNetworkFormSite(address);
  const read = useFreshRead(() => readOpenedNetwork(address));
  const network = read.currentData;

  // Once it is there, no later read of the site may take the form, and what was typed, away.
  const [hasForm, setHasForm] = useState(false);
  // Setting state while drawing makes React draw again at once; the `!hasForm` test keeps that
  // from repeating. Without any family option the form waits, even when nothing is loading.
  if (!hasForm && network && !site.isLoading && site.familyOptions.length > 0) setHasForm(true);

  // These exits go in order: no network yet, then a site still loading before the first form, then
  // an id without a template. A network being added has an empty id and passes the last one.
  if (!network) return <WaitOrFailure read={read} text="The network settings could not be read." wait={<PageLoadingIndicator />} />;
  if (!hasForm && site.isLoading) return <PageLoadingIndicator />;
  if (address.cloudSsidTemplateId && !network.template) return <Alert severity="error">This network could not be found.</Alert>;

  // A template whose settings failed to load still gets its form, locked. When a reload brings
  // them, the key goes from "unread" to "read", and the form is mounted anew from the real
  // settings.
  return (
    <>
      {site.hasControllerFailed && (
        <ReadFailure text="The Skylane Networks controller could not be read." onReload={site.reloadController} />
      )}
      {!network.ssidDetails && (
        <ReadFailure
          text="The settings of this network could not be read, so it can't be changed yet."
          isReloading={read.isFetching}
          onReload={read.refetch}
        />
      )}
      {hasForm && <NetworkTemplateForm key={network.ssidDetails ? "read" : "unread"} {...{ address, site, network }} />}
    </>
  );
}

/** Adds a wireless or guest network to a site, or edits the one that the route names. */
export function NetworkTemplateFormPage({ isGuestNetwork = false, locationId = "" }: { isGuestNetwork?: boolean; locationId?: string }) {
  // A route without `templateId` gives "", which means adding a network.
  const { templateId = "" } = useParams();
  const address = { cloudSsidTemplateId: templateId, isGuestNetwork, locationId };
  // Any change in the address gives another key, so `hasForm` and typed values can't pass from one
  // network to the next.
  return <OneNetwork key={JSON.stringify(address)} {...address} />;
}
