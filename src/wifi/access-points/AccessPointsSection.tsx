/*
 * Decides whether the section shows a loading indicator, an empty message or the form with the
 * access points. The section state is loaded first, and the form is mounted only once a default
 * family is known. Inside the form, the chosen family is checked against the site's families and
 * then steers the editing state, whose update handler receives a successful submit. The bulk
 * firmware dialog is a sibling of the form under one provider, so both can use the same context.
 */
import Stack from "@mui/material/Stack";
import { useForm, useWatch } from "react-hook-form";
import type { LocationIds } from "~/services/session/addresses";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { FormV2 } from "~/ui/form/FormV2";
import { GridNoRowsOverlay } from "~/ui/grid/GridOverlayMessage";
import { BulkFirmwareUpdateProvider } from "../firmware/BulkFirmwareUpdateContext";
import { BulkFirmwareUpdateDialog } from "../firmware/BulkFirmwareUpdateDialog";
import type { WirelessFamily } from "../site/WirelessFamily";
import { AccessPointsFormBody, AccessPointsHeader } from "./AccessPointsFormBody";
import type { AccessPointsFormValues } from "./AccessPointsFormValues";
import { useAccessPointsEditing } from "./useAccessPointsEditing";
import { type AccessPointsSectionState, useAccessPointsSection } from "./useAccessPointsSection";

export function AccessPointsSection(ids: LocationIds) {
  const section = useAccessPointsSection(ids);
  // What has been typed outlasts a push or an import that somebody else starts.
  const isWaiting = (section.isLoading || section.isFetching) && !section.isEditing;

  // Waiting is tested again inside, because a missing family means "nothing here" only when no
  // read is under way.
  if (isWaiting || !section.defaultDeviceFamily) {
    return (
      <Stack component="section" spacing={2}>
        <AccessPointsHeader />
        {isWaiting ? <PageLoadingIndicator /> : <GridNoRowsOverlay />}
      </Stack>
    );
  }
  return (
    <section>
      <BulkFirmwareUpdateProvider>
        <AccessPointsForm section={section} defaultFamily={section.defaultDeviceFamily} />
        <BulkFirmwareUpdateDialog />
      </BulkFirmwareUpdateProvider>
    </section>
  );
}

/**
 * A component of its own, so that `useForm` first runs when `defaultFamily` is known; React Hook
 * Form takes its default values on mount. When the section goes back to waiting, this unmounts and
 * the form's values go with it.
 */
function AccessPointsForm({ section, defaultFamily }: { section: AccessPointsSectionState; defaultFamily: WirelessFamily }) {
  const orbOptimizationMode = section.channelOptimizationMode;
  const form = useForm<AccessPointsFormValues>({
    mode: "onChange",
    defaultValues: { data: [], radioToggle: "24g", deviceFamily: defaultFamily, orbOptimizationMode, filter: "" },
  });
  const chosenFamily = useWatch({ control: form.control, name: "deviceFamily", exact: true });
  // A new read can remove the chosen family from the site. The default then stands in for display
  // and editing, while the form field keeps its old value.
  const family = section.site.families.includes(chosenFamily) ? chosenFamily : defaultFamily;
  const editing = useAccessPointsEditing(section, form, family);

  return (
    <FormV2 formContext={form} onSuccess={editing.handleUpdate}>
      <AccessPointsFormBody section={section} editing={editing} currentFamily={family} />
    </FormV2>
  );
}
