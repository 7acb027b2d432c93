import { useState } from "react";
import { useWatch } from "react-hook-form";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useReceivers } from "../controller/systemQueries";
import type { EndpointSettings } from "../endpoints/castlineEndpoint";
import { SettingSelect } from "./settingFields";

type Edid = NonNullable<EndpointSettings["video_tx"]["edid"]>;

/** In place of a format: the transmitter presents the EDID of one of the displays. */
const FROM_DISPLAY = "From Display";

const currentFormat = ({ video_format }: Edid) => (typeof video_format === "object" ? video_format?.requestValue : video_format);

/** What `EdidFields` start from. */
export function edidValues(stored: Edid = {}): Edid {
  const format = stored.preferred ? FROM_DISPLAY : currentFormat(stored);
  return {
    video_format: stored.supported_video_format && format,
    preferred: stored.supported_preferred ? stored.preferred || null : undefined,
  };
}

/** The settings as they are sent. Empty values must have been removed before: the null set here is what frees a transmitter of its display. */
export function withEdidRequest(entered: EndpointSettings["video_tx"], stored: Edid = {}): EndpointSettings["video_tx"] {
  const { edid } = entered;
  if (!edid?.video_format) return entered;
  const request = edid.video_format === FROM_DISPLAY ? { video_format: currentFormat(stored) ?? "" } : { preferred: null };
  return { ...entered, edid: { ...edid, ...request } };
}

type Props = { controllerId: string /** Leads to `edid` in the form. */; path: string; stored?: Edid };

/** What a video transmitter tells its source that it can show. */
export function EdidFields({ controllerId, path, stored = {} }: Props) {
  const [hasChosenFormat, setHasChosenFormat] = useState(false);
  const isFromDisplay = useWatch({ name: `${path}.video_format` }) === FROM_DISPLAY;
  const canChooseDisplay = isFromDisplay || (!hasChosenFormat && stored.preferred !== undefined);

  const formats = stored.supported_video_format?.map(({ requestValue, displayName }) => ({ value: requestValue, label: displayName }));
  if (stored.supported_preferred) formats?.push({ value: FROM_DISPLAY, label: "From Display" });

  return (
    <>
      {formats && (
        <SettingSelect
          name={`${path}.video_format`}
          label="Maximum Video Resolution"
          options={formats}
          onValueChange={() => setHasChosenFormat(true)}
        />
      )}
      {Boolean(stored.supported_preferred) && (
        <DisplaySelect controllerId={controllerId} name={`${path}.preferred`} disabled={!canChooseDisplay} required={isFromDisplay} />
      )}
    </>
  );
}

function DisplaySelect({ controllerId, ...field }: { controllerId: string; name: string; disabled: boolean; required: boolean }) {
  const [receivers, , read] = useReceivers(controllerId);
  const displays = receivers?.filter(({ type }) => type === "Video");
  return (
    <div>
      <SettingSelect {...field} label="Display" options={displays ?? []} valueKey="videoEndpointId" labelKey="name" />
      {!displays && <WaitOrFailure read={read} text="The displays could not be read." wait={null} />}
    </div>
  );
}
