/*
 * Shows and changes one yes-or-no setting of a customer, and lays out the card header that such a
 * switch sits in. The shown state follows the customer record in `LocationContext`. A change is
 * sent to the service first; on success it moves the switch, tells the user and marks the cached
 * customers as stale, so that they are read again. A write that fails leaves the switch where it
 * was.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { type ReactNode, use, useState } from "react";
import { useFreshCustomer } from "~/customers/useCustomer";
import { LocationContext } from "~/locations/LocationContext";
import { useLocationIds } from "~/locations/useLocationIds";
import { CustomersActions } from "~/services/facades/CustomersActions";
import { ResponseCode } from "~/services/serviceAnswer";
import type { HouseholdSwitches } from "~/services/slices/Customer";
import { customersApi } from "~/services/slices/customers.slice";
import { store } from "~/services/store";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { CardHeader } from "~/ui/older/CardHeader";
import { LegacySwitch } from "~/ui/older/fields/LegacySwitch";
import { TooltipGlyph } from "~/ui/older/fields/TooltipGlyph";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

type Props = {
  /**
   * Names both the field read from the customer record and the field sent in the update.
   */
  flag: keyof HouseholdSwitches;
  id: string;
  ariaLabel: string;
  disabled?: boolean;
  enabledText: string;
  disabledText: string;
  failureText: string;
};

/** Whether the end-user app offers a feature to this customer. It moves only once the service has agreed. */
export function HouseholdSwitch({ flag, id, ariaLabel, disabled, enabledText, disabledText, failureText }: Props) {
  const { customerId } = useLocationIds();
  const { customerData } = use(LocationContext);
  // The workspace may have read the customer long ago: this reads the same record anew.
  useFreshCustomer(customerId);
  const [isOn, setIsOn] = useFollowingState(Boolean(customerData?.[flag]));
  const [isSending, setIsSending] = useState(false);
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  // Stands after all the hooks, which have to run on every render, also while there is no customer
  // yet.
  if (!customerData) return null;

  async function change(wanted: boolean) {
    // The switch is dimmed but not disabled during a write, so a click that comes meanwhile is
    // dropped here.
    if (isSending) return;
    setIsSending(true);
    try {
      const { data } = await CustomersActions.update({ items: [{ customerId, [flag]: wanted }] });
      // An answer can arrive and still carry another code. The switch then stays as it is, and
      // `finally` ends the sending on this way out too.
      if (data.message?.code !== ResponseCode.SUCCESS) return;
      setIsOn(wanted);
      enqueueSuccessSnackbar(wanted ? enabledText : disabledText);
      store.dispatch(customersApi.util.invalidateTags(["customersV2"]));
    } catch {
      enqueueErrorSnackbar(failureText);
    } finally {
      setIsSending(false);
    }
  }

  return (
    <Stack direction="row" aria-busy={isSending} sx={{ alignItems: "center", gap: 1, opacity: isSending ? 0.5 : 1 }}>
      <Typography variant="caption">Enable in Velmora Connect</Typography>
      <LegacySwitch id={id} ariaLabel={ariaLabel} checked={isOn} disabled={disabled} onChange={change} />
    </Stack>
  );
}

/**
 * `warning` may be `false`, so a caller can pass a condition joined to its text by `&&`.
 */
type HeaderProps = { title: string; level?: "h2" | "h3"; warning?: string | false; children: ReactNode };

/** The head of a feature's card. `warning` tells what the site lacks for it; `children` is its `HouseholdSwitch`. */
export function FeatureHeader({ title, level = "h2", warning, children }: HeaderProps) {
  return (
    <CardHeader noMargin sx={{ display: "flex", flexWrap: "wrap", alignItems: "center", justifyContent: "space-between", columnGap: 3 }}>
      <Stack direction="row" sx={{ alignItems: "center", gap: 1.5 }}>
        <Typography variant={level}>{title}</Typography>
        {warning && <WarningGlyph text={warning} />}
      </Stack>
      {children}
    </CardHeader>
  );
}

export function WarningGlyph({ text }: { text: string }) {
  return <TooltipGlyph variant="popup-alert" color="danger" size="large" background="danger" content={text} />;
}
