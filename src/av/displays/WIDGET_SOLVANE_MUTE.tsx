/*
 * Switches a display's sound off and on. The switch shows the mute state from the cached output
 * read, and flipping it posts the new state through `useCommand`; both the read and the switch
 * depend on the display being authorized.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCommand } from "~/ui/writes/useCommand";
import { useSolvaneAuthorizationStatus } from "./displayAuthorization";
import { useGetSolvaneOutputV1Query, usePostSolvaneMuteV1Mutation } from "./displays.slice";

export default function SolvaneMuteWidget({ deviceId, deviceDetails }: WidgetProps) {
  const { data: isAuthenticated } = useSolvaneAuthorizationStatus(deviceId);
  const output = useGetSolvaneOutputV1Query({ deviceId }, { skip: !isAuthenticated });
  const [postMute] = usePostSolvaneMuteV1Mutation();
  const { run, isBusy } = useCommand();
  // The early return comes after the hooks because React needs them called in the same order at
  // each render.
  if (!isAuthenticated) return null;

  // The flag and the wording run opposite ways: `mute` true means the sound goes "off".
  function setMute(mute: boolean) {
    const sound = mute ? "off" : "on";
    run({
      send: () => postMute({ deviceId, mute }).unwrap(),
      success: `The sound has been turn ${sound}`,
      failure: `Unable to turn the sound ${sound}. Please try again.`,
    });
  }

  // Until the output is known there is no handler, so nobody can flip a state that hasn't been
  // read. A missing `response` shows as not muted. A failed read puts its text inside the row,
  // while waiting shows only as the row's loading state.
  return (
    <ConfigurationToggle
      link
      title="Mute TV"
      description="Turn the sound on or off on the TV"
      connectionState={deviceDetails.connectionState}
      loading={isBusy || output.isLoading}
      checked={Boolean(output.currentData?.response?.mute)}
      onToggle={output.currentData && setMute}
    >
      <WaitOrFailure read={output} wait={null} text="The display's output could not be read." />
    </ConfigurationToggle>
  );
}
