/*
 * Lets a user edit the signal processing of one source, behind a feature flag. The page reads the
 * source named in the route, waiting for one that was just added, and opens the form only once the
 * record is there. Saving merges the form's blocks into a fresh copy of the record, so that
 * changes made elsewhere in the meantime survive. Without the flag, the page renders nothing and
 * leaves as soon as the flag's state is known.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useEffect, useEffectEvent, useRef } from "react";
import { useForm } from "react-hook-form";
import { Link, useParams } from "react-router";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { failureStatus } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { useWaitSeconds } from "~/ui/writes/useWaitSeconds";
import { AudioPage } from "../AudioPage";
import { untilTold } from "../setup/useListEditing";
import { type AurixSource, isMicOrLine } from "../sources/source";
import { storedSource, storedSources, useSaveAurixSourceMutation } from "../sources/sources.slice";
import { SourceDspBlocks } from "./SourceDspBlocks";
import { type SourceDspValues, toSourceDspValues, withSourceDspValues } from "./sourceDspValues";

export function SourceDspSettingsPage() {
  const sourceId = Number(useParams().sourceId);
  const [isDspMlpPlus, isFlagKnown] = useSplitTreatment(FeatureFlag.dspMlpPlus);
  const { url } = useDeviceMatch();
  const { goBackOr } = useLeaveScreen();
  const leave = () => goBackOr(`${url}/create-sources`);

  // Kept in a ref so that a repeated run of the effect, as in React's Strict Mode during
  // development, does not navigate twice.
  const hasLeft = useRef(false);
  const leaveOnce = useEffectEvent(() => {
    if (!hasLeft.current) leave();
    hasLeft.current = true;
  });
  useEffect(() => {
    // While the flag is still unknown, the user is not sent away, since it may yet turn out to be
    // on.
    if (isFlagKnown && !isDspMlpPlus) leaveOnce();
  }, [isFlagKnown, isDspMlpPlus]);

  if (!isDspMlpPlus) return null;
  // The key mounts everything anew for another source. useForm takes its default values at mount,
  // so without it the form would keep the previous source's values.
  return (
    <AudioPage page="source-settings" title="Source DSP Settings" parent="create-sources">
      <OnceRead key={sourceId} sourceId={sourceId} onCancel={leave} />
    </AudioPage>
  );
}

type Props = { sourceId: number; onCancel(): void };

/** A new source is listed from the moment it was added, though its device may not know it for a minute. */
function useReadSource(deviceId: string, sourceId: number) {
  const wait = useWaitSeconds();
  // Returns the source, or undefined for "not yet": the device answers 404 although the list has
  // the id. A 404 for an unlisted id, or a failure with another status, is thrown, so a wrong
  // address fails without a wait.
  async function look() {
    try {
      return await storedSource(deviceId, sourceId).read();
    } catch (failure) {
      const { sources } = await storedSources(deviceId).read();
      if (failureStatus(failure) !== 404 || !sources.some(({ id }) => id === sourceId)) throw failure;
    }
  }
  return useFreshRead(async () => {
    const source = await untilTold(look, wait);
    // Turns "still not told" into a failed read, so the form is not opened without a record.
    if (!source) throw new Error(`The device does not tell of source ${sourceId}`);
    return source;
  });
}

function OnceRead(props: Props) {
  const read = useReadSource(useDevice().deviceId, props.sourceId);
  if (!read.currentData) return <WaitOrFailure read={read} text="The source could not be read." />;
  return <SourceDspForm {...props} source={read.currentData} />;
}

function SourceDspForm({ source, sourceId, onCancel }: Props & { source: AurixSource }) {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  // Later reads do not replace these values, so edits in progress are not overwritten.
  const form = useForm<SourceDspValues>({ mode: "onChange", defaultValues: toSourceDspValues(source) });
  const [saveAurixSource] = useSaveAurixSourceMutation();
  const command = useCommand();

  async function save(values: SourceDspValues) {
    // withSourceDspValues leaves out the id and device id, hence both are given here. Unwrapping
    // makes a refused write reject, which the command needs in order to report a failure.
    const send = (fresh: AurixSource) => saveAurixSource({ deviceId, id: sourceId, ...withSourceDspValues(fresh, values) }).unwrap();
    const isSaved = await command.run({
      // The record to merge into is supplied at the time of saving, not taken from the `source`
      // that filled the form.
      send: () => storedSource(deviceId, sourceId).change(send),
      success: "Source settings updated successfully.",
      failure: "Failed to update source settings.",
    });
    // The saved values become the baseline of isDirty, which disables the save button until the
    // next edit. After a failure the form stays dirty, so the user can try again.
    if (isSaved) form.resetDefaultValues(values);
    return isSaved;
  }

  // Streams and masking sources get the buttons alone. With no fields to edit, their form stays
  // clean and its save button disabled.
  return (
    <FormV2 formContext={form} onSuccess={save} style={{ maxWidth: 1100 }}>
      {isMicOrLine(source) && <SourceDspBlocks source={source} />}
      <Stack direction="row" sx={{ justifyContent: "flex-end", flexWrap: "wrap", gap: 3, py: 5 }}>
        <Button size="large" variant="text" onClick={onCancel}>
          Cancel
        </Button>
        <SubmitButton variant="outlined" disabled={!form.formState.isDirty}>
          Save Source Settings
        </SubmitButton>
        <Button size="large" variant="contained" component={Link} to={`${url}/create-sources`}>
          Add New Source
        </Button>
      </Stack>
    </FormV2>
  );
}
