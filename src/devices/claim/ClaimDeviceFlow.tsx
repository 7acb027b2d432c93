/*
 * Lays out the page for adding a device from one flow object, which holds the state and the
 * actions; the components here keep none of their own. A search fills foundDevice and so reveals
 * the rest. A device that is claimed already gets its place and a transfer button, any other the
 * identification methods and the form for name and notes. The project prompt and the buttons at
 * the bottom stay mounted throughout.
 */
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import type { SubmitEvent } from "react";
import { Resting } from "~/ui/form/Resting";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { PageTitle } from "~/ui/page/PageTitle";
import { AutomationProjectPromptDialog } from "./AutomationProjectPromptDialog";
import { DeviceInformation } from "./DeviceInformation";
import { FoundDeviceCard } from "./FoundDeviceCard";
import { IdentificationMethodChooser } from "./IdentificationMethodChooser";
import { MacAddressEntry } from "./MacAddressEntry";
import { SupportedBrands } from "./SupportedBrands";
import { QrScannerPanel } from "./scanner/QrScannerPanel";
import { TransferHereButton } from "./TransferHereButton";
import { type ClaimFlow, useClaimDeviceFlow } from "./useClaimDeviceFlow";

/** The page on which one device is added, to the open location or to the inventory. */
export function ClaimDeviceFlow() {
  const flow = useClaimDeviceFlow();
  const { foundDevice } = flow;
  // In a claimed device the first entry says where it is. Otherwise the entries are ways to prove
  // possession, and place stays undefined, which also hides the transfer button.
  const place = flow.isClaimed ? foundDevice?.claimInfo?.[0] : undefined;

  // The key on the method chooser remounts it whenever the window's end changes, so a repeated
  // search starts its countdown and focus state afresh.
  return (
    <Stack spacing={4} useFlexGap sx={{ py: 2 }}>
      <PageTitle
        backArrow
        backClickHandler={flow.leave}
        title="Add Device"
        lowerSubtitle={`Add and claim devices to ${flow.isInventory ? "inventory" : "this customer location."}`}
        lowerSubtitleColor="text.secondary"
      />
      <Divider />
      <MacAddressEntry flow={flow} />
      <QrScannerPanel scan={flow.scan} />
      {foundDevice && (
        <>
          <FoundDeviceCard device={foundDevice} place={place} />
          {place && <TransferHereButton place={place} onTransfer={flow.handleTransfer} />}
          <Divider />
        </>
      )}
      {foundDevice && !flow.isClaimed && (
        <>
          <IdentificationMethodChooser key={flow.windowEndsAt} flow={flow} />
          <Divider />
          <Resting isResting={flow.deviceAdding}>
            <DeviceInformation flow={flow} />
          </Resting>
        </>
      )}
      <AutomationProjectPromptDialog
        open={flow.showProjectPrompt}
        onClose={flow.closeProjectPrompt}
        deviceType={foundDevice?.type}
        preselectedControllerId={flow.deviceId}
        deviceTransfered={flow.isClaimed}
      />
      <AddDeviceActions flow={flow} />
      <Divider />
      <SupportedBrands />
    </Stack>
  );
}

function AddDeviceActions({ flow }: { flow: ClaimFlow }) {
  // A claimed device stays barred even once verified; moving it goes through the transfer button.
  // The name must be both present and free of errors.
  const canAdd = flow.isVerified && !flow.isClaimed && flow.deviceName !== "" && !flow.deviceNameError;

  function add(event: SubmitEvent) {
    // Without this the browser would submit the form itself and reload the page, losing the flow's
    // state.
    event.preventDefault();
    flow.addDevice();
  }

  return (
    <Stack component="form" direction="row" onSubmit={add} sx={{ justifyContent: "flex-end", gap: 2 }}>
      <Button variant="text" size="large" onClick={flow.leave}>
        Cancel
      </Button>
      <SubmitButton isButtonEnabled={canAdd} isLoading={flow.deviceAdding}>
        Add Device
      </SubmitButton>
    </Stack>
  );
}
