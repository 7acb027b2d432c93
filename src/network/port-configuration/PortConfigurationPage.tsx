/*
 * Shows the port settings of a device as one form with a table for each group of ports.
 * usePortConfiguration supplies the rows, the form values and the submit handler; the page
 * arranges them and picks between an older and a newer look by a feature flag. The tables sit
 * inside the same form, so one save covers all groups.
 */
import Stack from "@mui/material/Stack";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import { Footer } from "~/ui/older/form/Footer";
import { PageBase } from "~/ui/page/PageBase";
import { PortConfigurationTable, PortConfigurationTableV3 } from "./PortConfigurationTable";
import { usePortConfiguration } from "./usePortConfiguration";

const TABLE_ID = "PortConfigurationTable";
/**
 * Only the older footer has the cooldown. Its id carries the location, as in
 * `port-configuration-pier-7`.
 */
const COOLDOWN_SECONDS = 35;

export function PortConfigurationPage() {
  const ports = usePortConfiguration();
  const { formDisabled, locationId, poeRead, leave } = ports;
  const [isNewer] = useSplitTreatment(FeatureFlag.newDeviceDetails);
  // One toggle serves all tables, so they change between card view and grid together.
  const cardToggle = useCardToggle(TABLE_ID);
  const Table = isNewer ? PortConfigurationTableV3 : PortConfigurationTable;

  // The order here is the order on the page, and groups without rows are dropped: a device with
  // just WAN and LAN rows shows two tables.
  const sections = [
    { name: "wan", title: "WAN Ports", rows: ports.wanPortRows },
    { name: "lan", title: "LAN Ports", rows: ports.lanPortRows },
    { name: "downlink", title: "Downlink Ports", rows: ports.downlinkPortRows },
    { name: "uplink", title: "Uplink Ports", rows: ports.uplinkPortRows },
    { name: "wap", title: "WAP Ports", rows: ports.wapPortRows },
    { name: "module", title: "Modules", rows: ports.modulePortRows },
  ].filter(({ rows }) => rows.length > 0);

  // While `showProgressBar` is set the form is not mounted. A failed port read is reported inside
  // the form, above the tables, and holds back the PoE failure so that one message shows at a
  // time.
  return (
    <PageBase
      useMaxWidth={1200}
      page="port-configuration"
      title="Port Configuration"
      lowerSubtitle="Manage port settings for this device"
      backClickHandler={leave}
    >
      {ports.showProgressBar ? (
        <PageLoadingIndicator />
      ) : (
        <FormV2 values={ports.values} onSuccess={ports.handleSubmit}>
          {ports.showErrorMsg && <ReadFailure text="Failed to fetch ports for this device" onReload={ports.reload} />}
          {Boolean(poeRead.error) && !ports.showErrorMsg && (
            <ReadFailure text="The PoE settings could not be read." isReloading={poeRead.isFetching} onReload={poeRead.refetch} />
          )}
          <Stack spacing={5}>
            {sections.map((section) => (
              <Table
                key={section.name}
                {...section}
                tableID={TABLE_ID}
                locationId={locationId}
                cardToggle={cardToggle}
                disableFields={formDisabled}
              />
            ))}
          </Stack>
          {isNewer ? (
            <FormActions rightAligned confirmButtonDisabled={formDisabled} onCancel={leave} />
          ) : (
            <Footer
              shadowless
              confirmButtonDisabled={formDisabled}
              cooldownId={`port-configuration-${locationId}`}
              cooldownTimeSeconds={COOLDOWN_SECONDS}
              onCancel={leave}
            />
          )}
        </FormV2>
      )}
    </PageBase>
  );
}
