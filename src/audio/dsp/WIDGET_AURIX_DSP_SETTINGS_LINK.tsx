/*
 * Shows a card that links to "dsp-settings", with `connected` fixed to true.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";

export default function AurixDspSettingsLink() {
  return <LinkWidget title="DSP Settings" description="Optimize audio with DSP settings" linkTo="dsp-settings" connected />;
}
