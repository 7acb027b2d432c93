import { Table } from "~/ui/legacy-table/Table";
import { NoResultsPlaceholder } from "~/ui/lists/NoResultsPlaceholder";
import { Pagination } from "~/ui/lists/Pagination";
import { DialogSamples } from "../DialogSamples";
import { Columns, Sample, Section } from "../Section";
import { rows } from "../sampleRecords";
import { OlderCardSamples } from "./OlderCardSamples";
import { OlderControlSamples } from "./OlderControlSamples";
import { OlderFieldSamples } from "./OlderFieldSamples";

const columns = [
  { name: "name", label: "Name" },
  { name: "room", label: "Room" },
  { name: "ports", label: "Ports", tooltip: "Tooltip" },
];

export function OlderKit() {
  return (
    <Columns
      left={<OlderFieldSamples />}
      right={
        <>
          <OlderControlSamples />
          <OlderCardSamples />
        </>
      }
    >
      <Section title="Tables and Dialogs" folders="legacy-table, lists, page, dialogs">
        <Sample of="Table, PaginatedTable">
          <Table columnConfig={columns} rowData={rows} />
        </Sample>
        <Sample of="Pagination">
          <Pagination totalCount={240} />
        </Sample>
        <Sample of="Placeholder, NoResultsPlaceholder">
          <NoResultsPlaceholder />
        </Sample>
        <DialogSamples set="older" />
      </Section>
    </Columns>
  );
}
