/*
 * Shows the details of a controller that was chosen before the page opened, with links to its
 * device page and its own web page. It displays a loading indicator for as long as it is given no
 * controller.
 */
import type { ReactNode } from "react";
import { deviceAddress } from "~/services/session/addresses";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ExternalLink } from "~/ui/text/ExternalLink";
import type { AutomationController } from "../project/controllerRows";
import { CardFrame, CardHeading, Field, FieldLink, Fields } from "../project-cards/cardParts";

type Props = { customerId?: string; locationId?: string; controllerData?: AutomationController };

/**
 * Keeps the ids of the fields in one pattern, so "model" becomes
 * controller-preselected-component-model.
 */
const field = (suffix: string, label: string, value: ReactNode) => (
  <Field id={`controller-preselected-component-${suffix}`} label={label}>
    {value}
  </Field>
);

export function PreselectedControllerPanel({ controllerData, ...place }: Props) {
  if (!controllerData) return <PageLoadingIndicator />;
  const { deviceId, deviceDetails: device } = controllerData;
  const devicePage = deviceAddress({ ...place, deviceId }, "details");
  // Without a local address there is no link, and the field stays empty. The name, by contrast,
  // falls back to the controller's own when the device details are missing.
  const webPage = device?.lanAddress && <ExternalLink href={`http://${device.lanAddress}`}>{device.lanAddress}</ExternalLink>;

  return (
    <CardFrame>
      <CardHeading title="Primary Controller" />
      <Fields columns={{ xs: 2, md: 3 }}>
        {field("name", "Device Name", <FieldLink to={devicePage}>{device?.name ?? controllerData.name}</FieldLink>)}
        {field("mac-address", "Mac Address", device?.activeMacAddress ?? device?.macAddress)}
        {field("manufacturer", "Manufacturer", device?.brand)}
        {field("model", "Model Number", device?.model)}
        {field("ip-address", "IP Address", webPage)}
        <Field label="Room">Unassigned</Field>
      </Fields>
    </CardFrame>
  );
}
