import Alert from "@mui/material/Alert";
import Stack from "@mui/material/Stack";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { type DeviceFacts, getDeviceDetails } from "~/services/devices/deviceDetails";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { Footer } from "~/ui/older/form/Footer";
import { FormPage } from "~/ui/older/form/FormPage";
import { PageTitle } from "~/ui/page/PageTitle";
import { Placeholder } from "~/ui/page/Placeholder";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { OfferRow } from "./OfferRow";
import { groupOf, type Offer, offerKey, useSiteLevelWarning, useWebConnect } from "./useWebConnect";

const UPNP_HEADER = { title: "Web Protocols (UPnP)", description: "This device will connect using UPnP, an unsecured connection method." };
const HEADERS = {
  web: {
    title: "Web Protocols",
    description: "Establish an encrypted connection to your device's local user interface via a web service.",
  },
  commandLine: {
    title: "Command Line Protocols",
    description: (
      <>
        Establish an encrypted connection to your device and issue commands using a command line interface.
        <br />
        These options will open a web client hosted by your pro device that is configured for network scanning. When prompted, please enter
        the local UI credentials for that pro device.
      </>
    ),
  },
  application: {
    title: "Application Protocols",
    description: "Establish a connection between you and a third-party software with a secure URL.",
  },
};
const GROUPS = ["web", "commandLine", "application"] as const;

export function WebConnect() {
  const { url, params } = useDeviceMatch();
  const read = useFreshRead(() => getDeviceDetails({ deviceId: params.deviceId }));
  const { goBackOr } = useLeaveScreen();
  const goBack = () => goBackOr(url);

  return (
    <FormPage
      noPadding
      onSubmit={() => {}}
      footer={<Footer closeButtonContent="Close" closeButtonId="webConnect_closeButton" showConfirm={false} onCancel={goBack} />}
    >
      <Stack spacing={4} sx={{ py: 3 }}>
        <PageTitle title="Connect" backArrow backClickHandler={goBack} />
        {read.currentData ? (
          <Offers device={read.currentData} goBack={goBack} />
        ) : (
          <WaitOrFailure read={read} text="The device's connections could not be read." />
        )}
      </Stack>
    </FormPage>
  );
}

function Offers({ device, goBack }: { device: DeviceFacts; goBack(): void }) {
  const connection = useWebConnect(device, goBack);
  const radios = useSiteLevelWarning(device, goBack);

  const cards = GROUPS.map((group) => {
    const offers = ((device.webConnectDetails ?? []) as Offer[]).filter((offer) => groupOf(offer) === group);
    if (offers.length === 0) {
      return (
        group === "web" && <Placeholder key={group} icon="cloud" title="Web Connect Unavailable" description="No web protocols found." />
      );
    }
    return (
      <Card key={group}>
        <CardHeader {...(group === "web" && device.isUPnPEnabled ? UPNP_HEADER : HEADERS[group])} />
        {group === "commandLine" && <AgentNotice {...connection} />}
        {offers.map((offer) => (
          <OfferRow key={offerKey(offer)} offer={offer} {...connection} />
        ))}
      </Card>
    );
  });

  return (
    <>
      <WaitOrFailure read={radios} text="Whether this device is maintained at a site level could not be read." wait={false} />
      {cards}
    </>
  );
}

/** Says why no command line can be opened. */
function AgentNotice({ hasNoAgent, agentReads }: ReturnType<typeof useWebConnect>) {
  if (hasNoAgent) return <Alert severity="info">A command line needs a Pro device at this device's location.</Alert>;
  return <WaitOrFailure read={agentReads} text="The location's Pro device could not be read." wait={false} />;
}
