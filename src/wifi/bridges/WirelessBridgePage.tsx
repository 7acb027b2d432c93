/*
 * Puts together the page on which a location's wireless bridges are added, listed, edited, tested
 * and deleted. useWirelessBridges supplies the data and the writes; the page itself holds only
 * which bridge is being edited or tested and how many were created. The form and the list appear
 * once both reads have answered. Adding and saving wait for the write and change the page's state
 * only if it succeeded.
 */
import Divider from "@mui/material/Divider";
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { useDialog } from "~/ui/dialogs/useDialog";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageBase } from "~/ui/page/PageBase";
import { BridgedAccessPointList } from "./BridgedAccessPointList";
import { AddWirelessBridgeCard, EditBridgeDialog } from "./bridgeForms";
import { ConnectionTestDialog } from "./ConnectionTestDialog";
import { type BridgeValues, useWirelessBridges, type WirelessBridge } from "./useWirelessBridges";

const DELETE_QUESTION = {
  variant: "confirm",
  v2: true,
  titleContent: "Delete Bridge",
  content: "Are you sure you wish to delete this bridge? This action can not be undone.",
  closeButtonContent: "Cancel",
  confirmText: "DELETE",
} as const;

export function WirelessBridgePage() {
  const { open } = useDialog();
  const bridges = useWirelessBridges(useLocationIds());
  const { backhaulRadioOptions, bridgeOptions, securityModeOptions, bridgedAccessPoints } = bridges;
  const lists = { backhaulRadioOptions, bridgeOptions, securityModeOptions };
  // Used as the card's key. The count rises only after the list has been read again, so the new
  // form starts from access points that are still available.
  const [createdCount, setCreatedCount] = useState(0);
  const [edited, setEdited] = useState<WirelessBridge>();
  // The bridge stays here after closing, so the dialog remains mounted and keeps its result for
  // the next opening.
  const [test, setTest] = useState<{ bridge: WirelessBridge; isOpen: boolean }>();

  async function add(values: BridgeValues) {
    if (await bridges.onAddWirelessBridge(values)) setCreatedCount((count) => count + 1);
  }

  async function save(bridge: WirelessBridge, values: BridgeValues) {
    // If another bridge was opened while this one was being saved, shown is no longer the same
    // object and that dialog stays open.
    if (await bridges.onSave(bridge.id, values)) setEdited((shown) => (shown === bridge ? undefined : shown));
  }

  async function askAndDelete(id: string) {
    // A bridge that has meanwhile gone from the list isn't found; the question then appears
    // without names.
    const bridge = bridgedAccessPoints.find((candidate) => candidate.id === id);
    const content = (
      <>
        {DELETE_QUESTION.content}
        <QuestionTarget
          lines={[bridge?.bridgedAccessPoint.name, bridge?.wiredAccessPoint.name && `Bridged to ${bridge.wiredAccessPoint.name}`]}
        />
      </>
    );
    if (!(await isConfirmed(open({ ...DELETE_QUESTION, content })))) return;
    // The edit dialog closes before the request is sent, so it closes even if the deletion then
    // fails. A declined question leaves it open.
    setEdited(undefined);
    await bridges.onDelete(id);
  }

  return (
    <PageBase
      page="wireless-bridge-mode"
      title="Wireless Bridge Mode"
      description="Allow access points to connect to another network"
      useMaxWidth
    >
      {bridges.hasAnswered ? (
        <>
          {/* It starts anew for each further bridge. */}
          <AddWirelessBridgeCard key={createdCount} {...lists} defaultValues={bridges.defaultValues} onSuccess={add} />
          <Divider sx={{ my: 6 }} />
          <BridgedAccessPointList
            items={bridgedAccessPoints}
            onToggleEnabled={bridges.onToggleEnabled}
            onEdit={(id) => setEdited(bridgedAccessPoints.find((bridge) => bridge.id === id))}
            onRunConnectionTest={(bridge) => setTest({ bridge, isOpen: true })}
            onDelete={askAndDelete}
          />
        </>
      ) : (
        <WaitOrFailure read={bridges.reads} text="The wireless bridges could not be read." />
      )}
      {edited && (
        <EditBridgeDialog
          {...lists}
          readValues={() => bridges.readValues(edited.id)}
          onClose={() => setEdited(undefined)}
          onDelete={() => askAndDelete(edited.id)}
          onSave={(values) => save(edited, values)}
        />
      )}
      {test && (
        <ConnectionTestDialog
          key={`${test.bridge.id}-${test.bridge.wiredAccessPoint.deviceId}`}
          open={test.isOpen}
          bridgedData={test.bridge}
          onClose={() => setTest({ ...test, isOpen: false })}
        />
      )}
    </PageBase>
  );
}
