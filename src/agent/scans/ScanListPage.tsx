/*
 * Lays out a page that edits one list: title, buttons, the rows and a footer to save or cancel.
 * The form comes from `rows`, so what the inputs change is what a submit hands to `onSave`. Saving
 * is disabled until the rows have loaded.
 */
import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import type { FieldValues } from "react-hook-form";
import { Footer } from "~/ui/older/form/Footer";
import { FormPage } from "~/ui/older/form/FormPage";
import { PageTitle } from "~/ui/page/PageTitle";
import type { ScanRows } from "./ScanList";

type Props<Row> = {
  /**
   * The title, description and back arrow are gathered by the rest parameter below and passed on
   * to `PageTitle`.
   */
  title: string;
  description: string;
  backArrow?: boolean;
  rows: ScanRows;
  buttons: ReactNode;
  /** Stands in the list's place until that has been read. */
  wait: ReactNode;
  /**
   * A further condition on top of the rows having loaded; it defaults to true.
   */
  canSave?: boolean;
  onSave(rows: Row[]): unknown;
  onLeave(): void;
  children: ReactNode;
};

export function ScanListPage<Row extends FieldValues>({
  rows,
  buttons,
  wait,
  canSave = true,
  onSave,
  onLeave,
  children,
  ...title
}: Props<Row>) {
  return (
    <FormPage
      header={<PageTitle {...title} backClickHandler={onLeave} />}
      noPadding
      useFormMethods={rows.form}
      onSubmit={(values) => onSave(values.rows as Row[])}
      footer={<Footer onCancel={onLeave} confirmButtonDisabled={!rows.isLoaded || !canSave} />}
    >
      <Stack spacing={4} sx={{ pb: 3 }}>
        <Stack direction="row" sx={{ flexWrap: "wrap", gap: 2 }}>
          {buttons}
        </Stack>
        {rows.isLoaded ? children : wait}
      </Stack>
    </FormPage>
  );
}
