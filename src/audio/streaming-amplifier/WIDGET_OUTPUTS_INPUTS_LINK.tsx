/*
 * A card that links to the inputs and outputs page and is always shown as connected.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";

export default function OutputsInputsLinkWidget() {
  return <LinkWidget connected title="Outputs & Inputs" description="Adjust output and input settings" linkTo="inputs-outputs" />;
}
