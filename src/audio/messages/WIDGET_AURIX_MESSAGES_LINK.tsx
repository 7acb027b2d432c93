/*
 * Renders a card that links to the list of audio files and messages, and passes on the device's
 * `connected` flag.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import { useDevice } from "~/device-page/DeviceContext";

export default function AurixMessagesLink() {
  const { connected } = useDevice();
  return (
    <LinkWidget
      title="Audio Files and Messages"
      description="Upload and configure custom messages"
      linkTo="audio-files-and-messages"
      connected={connected}
    />
  );
}
