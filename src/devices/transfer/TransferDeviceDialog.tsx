/*
 * Lets the user choose where a device goes next: back to the inventory or to a location of some
 * customer. The radio choice decides whether the destination selects are mounted inside the form
 * of `TransferPage`, which transfers to the inventory when the form has no location field.
 */
import { useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { MANAGED_ACCESS_POINT_PLATFORM } from "~/device-page/header/reboot/sendReboot";
import { useLocationIds } from "~/locations/useLocationIds";
import { LegacyRadio } from "~/ui/older/fields/LegacyRadio";
import { DestinationSelects } from "./DestinationSelects";
import { TransferPage } from "./TransferPage";

/** The sub-page that sends a device away from its location. */
export function TransferDeviceDialog() {
  const here = useLocationIds();
  const canGoToInventory = useDevice().platform !== MANAGED_ACCESS_POINT_PLATFORM;
  // Without the inventory radio the choice has to start at "customer"; otherwise no radio would be
  // checked and no destination could be picked.
  const [target, setTarget] = useState(canGoToInventory ? "inventory" : "customer");
  const [customerId, setCustomerId] = useState(here.customerId);
  // Both radios share this one state, so checking one unchecks the other.
  const targetRadio = (value: string) => ({ name: "target", value, checked: target === value, onChange: setTarget });

  return (
    <TransferPage backArrow canGoToInventory={canGoToInventory}>
      <div role="radiogroup" aria-label="Transfer to">
        {canGoToInventory && <LegacyRadio label="Inventory" {...targetRadio("inventory")} />}
        <LegacyRadio label="Customer" {...targetRadio("customer")} />
      </div>
      {target === "customer" && (
        <DestinationSelects
          customerId={customerId}
          onCustomerChange={setCustomerId}
          offer={(locations) => locations.filter(({ locationId }) => locationId !== here.locationId)}
        />
      )}
    </TransferPage>
  );
}
