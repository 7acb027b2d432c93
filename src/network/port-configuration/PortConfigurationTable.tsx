/*
 * Renders one group of ports as an editable grid together with the dialog that confirms risky
 * changes. A shared inner component builds the columns and grid settings and passes them to a
 * render function, so the two exported tables differ only in the grid they draw. The fields belong
 * to the form around the table, so these components must stand inside one.
 */
import type { ReactNode } from "react";
import { TypedConfirmationDialog } from "~/device-page/controls/TypedConfirmationDialog";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import type { CardToggle } from "~/ui/grid/cards/useCardToggle";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import type { ResponsiveDataGridProps } from "~/ui/grid/ResponsiveDataGridProps";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import type { PortConfigRow } from "./portConfigRows";
import { usePortChangeWarning } from "./usePortChangeWarning";
import { usePortConfigColumns } from "./usePortConfigColumns";

type Props = {
  title: string;
  /** The group: "wan", "downlink". */
  name: string;
  rows: PortConfigRow[];
  cardToggle: CardToggle;
  disableFields?: boolean;
  locationId?: string;
  tableID: string;
};

const ROW_HEIGHT = 60;

function PortGroup(props: Props & { children(grid: ResponsiveDataGridProps<PortConfigRow>): ReactNode }) {
  // `storageKey` joins table, location and group, for example `PortConfigurationTable-pier-7-wan`,
  // so groups and locations do not share a key.
  const { title, name, rows, cardToggle, disableFields = false, locationId = "", tableID } = props;
  // What remains in `question` is the open state and the two answers of the dialog. Each group
  // calls the hook itself, so a held-back change belongs to one table.
  const { warning, portName, nameChangeHandlerWithWarning, ...question } = usePortChangeWarning();
  const columns = usePortConfigColumns(disableFields, cardToggle.isCardView, nameChangeHandlerWithWarning);
  // `warningText` must follow the spread of `warning`, which holds a plain text under the same
  // name; the later prop wins and adds the port's name above that text.
  return (
    <section aria-label={title}>
      <TypedConfirmationDialog
        {...warning}
        {...question}
        warningText={
          <>
            <QuestionTarget lines={[portName]} />
            {warning.warningText}
          </>
        }
      />
      {props.children({
        id: tableID,
        name: `configure-${name}-ports`,
        storageKey: [tableID, locationId, name].join("-"),
        title,
        rows,
        columns,
        cardToggle,
        rowHeight: ROW_HEIGHT,
        autoHeight: true,
        hideRowSeparators: true,
        hideColumnHeader: true,
        hideFooter: true,
        noMobileMenu: true,
        disableRowSelectionOnClick: true,
        // A field that is not drawn would escape checking.
        disableVirtualization: true,
        hideMobileSearch: true,
      })}
    </section>
  );
}

/** The fields of one group of ports, inside the page's form. */
export function PortConfigurationTable(props: Props) {
  return <PortGroup {...props}>{(grid) => <ResponsiveDataGrid {...grid} />}</PortGroup>;
}

export function PortConfigurationTableV3(props: Props) {
  return <PortGroup {...props}>{(grid) => <ResponsiveDataGridV2 {...grid} noToolbar noStickyHeaders />}</PortGroup>;
}
