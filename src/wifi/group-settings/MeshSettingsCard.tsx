/*
 * Draws the mesh switch, the choice of radio and the button that regenerates the passphrase, the
 * last two of which can be hidden. It keeps no state of its own: the fields are known by their
 * form names, while confirmation and regeneration are callbacks from the parent. Switching mesh on
 * asks for confirmation, because only a factory default can undo it.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { FormField } from "~/ui/form/FormField";
import { IrreversibleWifiAction } from "./confirmIrreversibleWifiAction";
import { PhoneCollapseCard } from "./PhoneCollapseCard";

/**
 * The values are those of MeshRadio in the group settings slice; only the labels have the extra
 * spaces.
 */
const RADIOS = [
  { value: "2.4GHz", label: "2.4 GHz" },
  { value: "5GHz/6GHz", label: "5 GHz / 6 GHz" },
];

type Props = {
  cardExpandedByDefault?: boolean;
  disableMeshToggle?: boolean;
  disableMeshRadioOption?: boolean;
  disableRegenerateButton?: boolean;
  hideCollapseButtonOnDesktop?: boolean;
  isRegeneratingPassphrase?: boolean;
  showRadioOption?: boolean;
  showRegenerateButton?: boolean;
  /**
   * Its result is ignored here, so the function behind it has to turn the switch off again after a
   * cancel, as confirmIrreversibleWifiAction does.
   */
  openIrreversibleActionConfirmDialog?(action: IrreversibleWifiAction): Promise<unknown>;
  regenerateMeshPassphrase?(): Promise<unknown>;
};

export function MeshSettingsCard({ cardExpandedByDefault = true, showRadioOption = true, showRegenerateButton = true, ...props }: Props) {
  // The choice changes the component type, so flipping the prop while the card is mounted makes
  // React build its contents anew.
  const Card = props.hideCollapseButtonOnDesktop ? PhoneCollapseCard : CollapseCard;
  return (
    <Card title="Mesh Settings" open={cardExpandedByDefault}>
      <Stack spacing={3} sx={{ alignItems: "flex-start" }}>
        <Typography>
          Mesh capability allows you to deploy your access points without using wires. Upon enabling Mesh, all Mesh capable devices will
          reboot immediately and you can not disable it without a factory default.
        </Typography>
        <div>
          <FormField
            type="switch"
            name="isMeshEnabled"
            label="Mesh Capability"
            disabled={props.disableMeshToggle}
            onValueChange={(isOn: unknown) => {
              // Only switching on asks. Without a callback the optional call skips the whole
              // chain, catch included; with one, a rejection is swallowed because nothing here
              // awaits it.
              if (isOn) props.openIrreversibleActionConfirmDialog?.(IrreversibleWifiAction.EnableMesh).catch(() => {});
            }}
          />
          <Typography variant="body2" color="textSecondary" sx={{ pl: 6 }}>
            Enabling this feature will reboot the Access Point. Once enabled, it cannot be disabled without a factory default.
          </Typography>
        </div>
        {showRadioOption && (
          <FormField type="radio" row name="meshRadio" label="Radio Option" options={RADIOS} disabled={props.disableMeshRadioOption} />
        )}
        {showRegenerateButton && (
          <Button
            variant="text"
            disabled={props.disableRegenerateButton}
            loading={props.isRegeneratingPassphrase}
            loadingPosition="end"
            onClick={() => props.regenerateMeshPassphrase?.().catch(() => {})}
          >
            Regenerate Passphrase
          </Button>
        )}
      </Stack>
    </Card>
  );
}
