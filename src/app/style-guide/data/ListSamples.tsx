/*
 * Shows one list whose rows can be dragged into a new order and two lists that grow as they are
 * scrolled. The dragged order lives in state that the list both reads and replaces. The growing
 * lists take their rows and their loading function from the same hook, and differ only in what
 * calls that function.
 */
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { waitSeconds } from "~/services/waitSeconds";
import { DragHandle } from "~/ui/lists/DragHandle";
import { DragList } from "~/ui/lists/DragList";
import { InfiniteScroll } from "~/ui/lists/InfiniteScroll";
import { ScrollLoader } from "~/ui/lists/ScrollLoader";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { Pane, Row, Sample, Section } from "../Section";
import { rows } from "../sampleRecords";

const PAGE_SIZE = 10;
const TOTAL = 30;

function useSlowList() {
  const [count, setCount] = useState(PAGE_SIZE);

  async function loadMore() {
    // Ends the growth at 30 rows: the count goes 10, 20, 30, and a further call returns at once
    // without the wait.
    if (count >= TOTAL) return;
    await waitSeconds(1);
    // Adds to the count of the render this function came from, so two overlapping calls from one
    // render both set 20, not 20 and then 30.
    setCount(count + PAGE_SIZE);
  }

  const labels = Array.from({ length: count }, (_, index) => `Row ${index + 1} of ${TOTAL}`);
  const items = labels.map((label) => (
    <Typography key={label} sx={{ px: 2, py: 1 }}>
      {label}
    </Typography>
  ));
  return { items, loadMore };
}

export function ListSamples() {
  const [order, setOrder] = useState(rows);
  // Separate hook calls keep separate counts, so scrolling one list doesn't lengthen the other.
  const inner = useSlowList();
  const outer = useSlowList();
  return (
    <Section title="Lists" folders="lists">
      <Sample of="DragList, DragHandle">
        <DragList items={order} getId={(row) => row.id} onReorder={setOrder}>
          {(row) => (
            <Row>
              <DragHandle />
              <Typography>{row.name}</Typography>
            </Row>
          )}
        </DragList>
      </Sample>
      <Sample of="InfiniteScroll (follows the element around it)">
        <Pane height={200}>
          <InfiniteScroll onScrollEnd={inner.loadMore}>{inner.items}</InfiniteScroll>
        </Pane>
      </Sample>
      <Sample of="ScrollLoader (follows the window)">
        <Pane height={200}>
          {outer.items}
          <ScrollLoader onScrollTo={outer.loadMore} whileLoading={<LegacyProgress variant="horizontal" />} />
        </Pane>
      </Sample>
    </Section>
  );
}
