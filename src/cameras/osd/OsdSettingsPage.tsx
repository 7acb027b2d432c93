/*
 * Lets a user set the name and the date that a camera writes into its picture, next to a snapshot
 * that shows the result. The form opens only after the settings have been read, as it takes its
 * starting values from them. Fields register through the form context that FormV2 is given. A save
 * puts just the user's changes on top of a fresh record, sends both texts, and then asks for a new
 * snapshot.
 */
import Grid from "@mui/material/Grid";
import List from "@mui/material/List";
import { useController, useForm } from "react-hook-form";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { withEditedValues } from "~/ui/form/changedValues";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { PageBase } from "~/ui/page/PageBase";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { ControlListRow } from "~/ui/setting-rows/ControlListRow";
import { ToggleListRow } from "~/ui/setting-rows/ToggleListRow";
import { useCommand } from "~/ui/writes/useCommand";
import { SettingSelect } from "../controls/SettingSelect";
import { PictureFrame } from "../picture/PictureFrame";
import { SnapshotDrawingView } from "../picture/SnapshotDrawingView";
import { SurveillanceAccessNotice } from "../picture/SurveillanceAccessNotice";
import { useCameraSnapshotQuery } from "../picture/useCameraSnapshotQuery";
import { useSurveillanceAccess } from "../picture/useSurveillanceAccess";
import { DATE_FORMATS, type OsdSettings, type OsdValues, PLACEMENTS, toOsdSettings, toOsdValues } from "./OsdSettings";
import { storedOsd, useGetOculinOsdV1Query, usePutOculinOsdV1Mutation } from "./osd.slice";

export function OsdSettingsPage() {
  const { deviceId } = useDeviceMatch().params;
  const { isAccessKnown, isHandoffComplete } = useSurveillanceAccess();
  const read = useGetOculinOsdV1Query({ deviceId, channelId: "1" }, ON_OPENING);
  const opening = useReadOnOpening(read);
  // Both answers are awaited, so that neither the form nor a failure flashes up before it is known
  // whether the notice has to take their place.
  if (opening === "waiting" || !isAccessKnown) return <PageLoadingIndicator />;

  // The notice comes first, so it also shows when the settings could not be read. The form needs
  // an answer for the present device: currentData is empty while a changed argument is still
  // loading.
  function content() {
    if (isHandoffComplete) return <SurveillanceAccessNotice />;
    if (opening === "answered" && read.currentData) return <OsdForm deviceId={deviceId} stored={read.currentData} />;
    return <ReadFailure text="The OSD settings could not be read." onReload={read.refetch} />;
  }

  return (
    <PageBase page="osd-settings" title="OSD Settings" lowerSubtitle="Manage Placement and Format">
      {content()}
    </PageBase>
  );
}

function useOsdSettings(deviceId: string, stored: Partial<OsdSettings>) {
  // What the camera sent, in the shape of the form. It is the default for the fields, and save
  // compares with it to find out what the user has changed.
  const values = toOsdValues(stored);
  const form = useForm({ mode: "onChange", defaultValues: values });
  const snapshot = useCameraSnapshotQuery({ deviceId });
  const [putOsd] = usePutOculinOsdV1Mutation();
  const { run } = useCommand();
  const isStillShown = useIsStillShown();

  // Resolves to whether the write succeeded. After a failure the form keeps its edits and its old
  // defaults, so it stays dirty and can be sent again.
  async function save(edited: OsdValues) {
    const isSaved = await run({
      send: () =>
        storedOsd(deviceId).change((fresh) => {
          // Fields that the user left alone take the fresh value. If the user switches the name
          // off while a colleague switches the date off, both end up off.
          const current = withEditedValues(toOsdValues(fresh), values, edited);
          // toOsdSettings sets new coordinates only for a text whose corner has changed. A date at
          // 0.02 and 0.03 stays there, while a name moved to the top right goes to 0.7 and 0.001.
          return putOsd({ channelId: "0", deviceId, ...toOsdSettings(current) }).unwrap();
        }),
      success: "OSD Settings updated successfully.",
      failure: "Failed to update OSD Settings. Please try again.",
    });
    // The saved values become the new defaults. The form is no longer dirty, which disables the
    // confirm button until the next change.
    if (isSaved) form.resetDefaultValues(edited);
    // The texts are part of the picture, so the old snapshot is out of date after a save. Once the
    // page has been left there is no picture to renew.
    if (isSaved && isStillShown()) snapshot.refetch();
    return isSaved;
  }

  return { form, values, snapshot, save };
}

function OsdForm({ deviceId, stored }: { deviceId: string; stored: Partial<OsdSettings> }) {
  const { form, values, snapshot, save } = useOsdSettings(deviceId, stored);
  // Watching both corners renders the form again when one changes. Each is then disabled in the
  // other text's list, so the user cannot choose the same corner twice.
  const [namePlacement, datePlacement] = form.watch(["deviceName.position", "timeFormat.position"]);
  const { url } = useDeviceMatch();
  const { goBackOr } = useLeaveScreen();

  return (
    <FormV2 formContext={form} values={values} onSuccess={save}>
      <Grid container spacing={4}>
        <Grid size={{ xs: 12, md: 6 }}>
          <PictureFrame>
            {(dimensions) => (
              <SnapshotDrawingView
                dimensions={dimensions}
                image={snapshot.data?.result.data}
                snapshotIsLoading={snapshot.isLoading}
                snapshotReload={snapshot.refetch}
              />
            )}
          </PictureFrame>
        </Grid>
        <Grid size={{ xs: 12, md: 6 }} sx={{ maxWidth: 800 }}>
          <List disablePadding>
            <OsdSwitch title="Enable Name" name="deviceName.enabled" />
            <OsdSwitch title="Enable Date/Time" name="timeFormat.enabled" />
            <ControlListRow title="Camera Display Name" subtitle="Change the display name of the camera">
              <FormField
                name="deviceName.value"
                placeholder="Camera Name"
                slotProps={{ htmlInput: { "aria-label": "Camera Display Name" } }}
              />
            </ControlListRow>
            <OsdOptionSelect
              title="Date Format"
              subtitle="Change format of the date displayed"
              name="timeFormat.value"
              options={DATE_FORMATS}
            />
            <OsdOptionSelect
              title="OSD Name Placement"
              subtitle="Change position of the name"
              name="deviceName.position"
              options={PLACEMENTS}
              disabledOptions={[datePlacement]}
            />
            <OsdOptionSelect
              title="OSD Date Placement"
              subtitle="Change position of the date"
              name="timeFormat.position"
              options={PLACEMENTS}
              disabledOptions={[namePlacement]}
            />
          </List>
          <FormActions rightAligned confirmButtonDisabled={!form.formState.isDirty} onCancel={() => goBackOr(`${url}/configure`)} />
        </Grid>
      </Grid>
    </FormV2>
  );
}

/**
 * Without a control of its own, useController takes the form from the context, so this works only
 * inside FormV2. The same holds for OsdOptionSelect.
 */
function OsdSwitch({ title, name }: { title: string; name: `${keyof OsdValues}.enabled` }) {
  const { field } = useController<OsdValues, typeof name>({ name });
  return <ToggleListRow title={title} checked={field.value} toggle={field.onChange} />;
}

type SelectProps = {
  title: string;
  subtitle: string;
  /**
   * The chosen option is stored in this field as it is. Options must therefore be spelled exactly
   * like the values that the form holds.
   */
  name: `${keyof OsdValues}.${"value" | "position"}`;
  options: string[];
  /**
   * An entry that matches no option has no effect, such as the empty corner of a text without
   * coordinates.
   */
  disabledOptions?: string[];
};

function OsdOptionSelect({ title, subtitle, name, options, disabledOptions = [] }: SelectProps) {
  const { field } = useController<OsdValues, typeof name>({ name });
  const choices = options.map((value) => ({ value, label: value, disabled: disabledOptions.includes(value) }));
  return (
    <ControlListRow title={title} subtitle={subtitle}>
      <SettingSelect aria-label={title} options={choices} value={field.value} onChange={field.onChange} />
    </ControlListRow>
  );
}
