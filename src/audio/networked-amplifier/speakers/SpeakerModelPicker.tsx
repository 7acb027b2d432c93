/*
 * Offers a brand and a model for the speakers on a group of channels. The brand and model lists
 * come from the catalogue, the present choice from the speaker stored for the group's first
 * channel. Picking a brand only changes what is shown and narrows the models; picking a model
 * writes brand and model to the whole group. The hook holds this logic, and the component only
 * lays out the two selects and the state of the reads.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { useCommand } from "~/ui/writes/useCommand";
import { SettingSelect } from "../../SettingControls";
import { DEFAULT_ERROR, DEFAULT_SUCCESS, type EndpointAddress } from "../ampRecords";
import { useGetChannelSpeakerQuery, useGetSpeakerCatalogQuery, useSetChannelSpeakerMutation } from "./speakerModels.slice";

type Group = EndpointAddress & { speakerChannels: number[] };

function useSpeakerModel({ deviceId, endpointId, speakerChannels: channelIds }: Group) {
  const catalogRead = useGetSpeakerCatalogQuery();
  // The first channel speaks for the group, as a write sets them all alike. Without channels there
  // is nothing to ask for, so the read is skipped.
  const speakerRead = useGetChannelSpeakerQuery({ deviceId, endpointId, channelId: channelIds[0] }, { skip: channelIds.length === 0 });
  const [setChannelSpeaker] = useSetChannelSpeakerMutation();
  // Undefined until a brand is picked; until then the shown brand follows the stored one.
  const [pickedBrand, pickBrand] = useState<string>();
  const { run, isBusy } = useCommand();
  useReadFailureMessage(speakerRead, DEFAULT_ERROR);

  const catalog = catalogRead.currentData?.speakers ?? [];
  const storedBrand = speakerRead.currentData?.brand || "Other";
  const brand = pickedBrand ?? storedBrand;

  async function pickModel(speakerName: string) {
    // Keeps the brand in view from now on, even if it was merely the stored one so far, so that a
    // later read cannot switch it.
    pickBrand(brand);
    const choice = { deviceId, endpointId, channelIds, family: brand, brand, speakerName };
    const isSaved = await run({ send: () => setChannelSpeaker(choice).unwrap(), success: DEFAULT_SUCCESS, failure: DEFAULT_ERROR });
    // Starts a failed read again once the choice is saved, so the stored speaker can be shown
    // after all.
    if (isSaved && isFailedRead(speakerRead)) speakerRead.refetch();
  }

  // The selects are locked during a write, without a catalogue, while the speaker is being read
  // and for a group without channels. The model is left undefined while the shown brand differs
  // from the stored one.
  return {
    reads: [catalogRead, speakerRead],
    isLocked: isBusy || !catalogRead.currentData || speakerRead.isFetching || channelIds.length === 0,
    currentBrand: brand,
    // Two brands may name a model alike.
    currentModel: brand === storedBrand ? speakerRead.currentData?.speakerName || "Generic Large" : undefined,
    speakerBrands: [...new Set(catalog.map((speaker) => speaker.brand))],
    speakerModels: [...new Set(catalog.filter((speaker) => speaker.brand === brand).map(({ speakerName }) => speakerName))],
    pickBrand,
    pickModel,
  };
}

const toOptions = (names: string[]) => names.map((value) => ({ value, label: value }));

/**
 * The title is split off so that the remaining props form exactly the group that the hook expects.
 */
export function SpeakerModelPicker({ title, ...group }: Group & { title: string }) {
  const { reads, isLocked, currentBrand, currentModel, speakerBrands, speakerModels, pickBrand, pickModel } = useSpeakerModel(group);
  return (
    <Stack role="group" aria-label={title} sx={{ gap: 2.5 }}>
      <Typography variant="caption">{title}</Typography>
      <SettingSelect
        label="Speaker Brand"
        options={toOptions(speakerBrands)}
        value={currentBrand}
        disabled={isLocked}
        onChange={pickBrand}
      />
      <SettingSelect
        label="Speaker Model"
        options={toOptions(speakerModels)}
        value={currentModel}
        disabled={isLocked}
        onChange={pickModel}
      />
      <WaitOrFailure read={reads} text="The speakers could not be read." wait={null} />
    </Stack>
  );
}
