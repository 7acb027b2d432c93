/*
 * Draws one group of the system page as a row of form fields with information and actions beside
 * them. The fields register under the row's key in the surrounding form, so the row needs a
 * react-hook-form provider above it. It also needs `SystemRowsContext`, from which the ID field
 * learns which other rows to compare with. Saving is not done here; the row only edits the form's
 * values.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Collapse from "@mui/material/Collapse";
import IconButton from "@mui/material/IconButton";
import { styled } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { createContext, type ReactNode, use, useEffect, useState } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { Link } from "react-router";
import { FormField } from "~/ui/form/FormField";
import { FontIcon } from "~/ui/icons/FontIcon";
import { type CastlineTxChoice, nameFieldProps } from "../controller/castlineRecords";
import { ExpandButton } from "../controller/ExpandButton";
import { isDuplicateId, type SystemRow, type SystemValues } from "./systemValues";

/** Every row of the page. The form's values will not do for that: they keep the entries of units that have gone. */
export const SystemRowsContext = createContext<SystemRow[]>([]);

/**
 * The class names here must match those in `CastlineGroupRow`. With Material UI's default spacing,
 * `.fields` and `.beside` share a line from 956px on, which is 384 + 556 plus a gap of 16; below
 * that `.beside` wraps under the fields.
 */
const Line = styled("div")(({ theme }) => ({
  display: "flex",
  flexWrap: "wrap",
  alignItems: "flex-start",
  gap: theme.spacing(2),
  paddingBlock: theme.spacing(2.5),
  "& > .fields": { display: "flex", flexWrap: "wrap", flex: "1 1 384px", gap: "inherit" },
  // Together, or a middling width would leave the buttons a line of their own.
  "& > .beside": { display: "flex", alignItems: "flex-start", flex: "1 1 556px", gap: "inherit" },
  "& .information": {
    display: "grid",
    flex: 1,
    gridTemplateColumns: "3fr 3fr minmax(100px, 2fr)",
    gap: "inherit",
    minWidth: 0,
  },
  "& .actions": { display: "flex", justifyContent: "flex-end", alignItems: "center", marginLeft: "auto", minWidth: 170 },
  [theme.breakpoints.down("sm")]: {
    "& > .beside": { flexWrap: "wrap" },
    "& .information": { display: "flex", flexWrap: "wrap", flexBasis: 220, gap: theme.spacing(1, 3) },
    "& .actions": { alignSelf: "flex-end", minWidth: 0 },
  },
}));

export type GroupRowProps = {
  /**
   * Its `key` prefixes the field names and its `values` give the defaults, so the key must stay
   * the same while the form is open.
   */
  row: SystemRow;
  nameLabel: string;
  /** With these the row has the "Input" select. */
  choices?: CastlineTxChoice[];
  /**
   * Laid out in three columns on wider screens, and wrapped freely on small ones.
   */
  information: ReactNode;
  editAddress: string;
  /**
   * Without it there is no snapshot button.
   */
  onViewSnapshot?(): void;
  /** With a title, the children are a part that starts folded. */
  collapseTitle?: string;
  /**
   * Shown only together with `collapseTitle`; without a title they are not rendered at all.
   */
  children?: ReactNode;
};

export function CastlineGroupRow({
  row,
  nameLabel,
  choices,
  information,
  editAddress,
  onViewSnapshot,
  collapseTitle,
  children,
}: GroupRowProps) {
  const [isOpen, setIsOpen] = useState(false);
  // These are the row's given values, not what is being typed, so the accessible labels keep the
  // old name during an edit.
  const { settings, associations } = row.values;

  // "None" is a choice of its own with id 0. A select yields text, so `valueAsNumber` turns "0"
  // back into 0, matching the numeric ids. `Collapse` keeps its children mounted while folded, so
  // any fields among them stay part of the form.
  return (
    <Box role="group" aria-label={settings.name} sx={{ "& + &": { borderTop: 1, borderColor: "divider" } }}>
      <Line>
        <div className="fields">
          <FormField
            {...nameFieldProps}
            name={`${row.key}.settings.name`}
            label={nameLabel}
            defaultValue={settings.name}
            sx={{ flex: { xs: "1 1 170px", sm: "1 1 130px" } }}
          />
          {choices && (
            <FormField
              select
              name={`${row.key}.associations.paired_tx`}
              label="Input"
              options={[{ id: 0, name: "None" }, ...choices]}
              labelKey="name"
              defaultValue={associations?.paired_tx}
              validation={{ valueAsNumber: true }}
              sx={{ flex: { xs: "1 1 150px", sm: "1 1 130px" } }}
            />
          )}
          <IdField row={row} />
        </div>
        <div className="beside">
          <div className="information">{information}</div>
          <div className="actions">
            {collapseTitle && <ExpandButton label={collapseTitle} isOpen={isOpen} onToggle={setIsOpen} />}
            {onViewSnapshot && (
              <Button variant="text" size="small" onClick={onViewSnapshot}>
                view snapshot
              </Button>
            )}
            <IconButton component={Link} to={editAddress} aria-label={`Edit ${settings.name}`}>
              <FontIcon variant="edit" color="primary" />
            </IconButton>
          </div>
        </div>
      </Line>
      {collapseTitle && (
        <Collapse in={isOpen} sx={{ pl: { xs: 1, sm: 4 } }}>
          <Typography variant="subtitle1" component="h3">
            {collapseTitle}
          </Typography>
          {children}
        </Collapse>
      )}
    </Box>
  );
}

/**
 * Edits the row's ID and keeps its "Duplicate" message in step with the other rows.
 */
function IdField({ row }: { row: SystemRow }) {
  const name = `${row.key}.settings.index` as const;
  const rows = use(SystemRowsContext);
  const { trigger, getFieldState } = useFormContext<SystemValues>();
  // `compute` reduces the form to one boolean, so this field renders again when the answer changes
  // and not on each keystroke elsewhere.
  const isDuplicate = useWatch({ compute: (values: SystemValues) => isDuplicateId(values, row, rows) });

  // The form checks only the field that was edited, but a clash begins and ends on both sides.
  useEffect(() => {
    // Say two rows have IDs 4 and 5. Changing 5 to 4 makes `isDuplicate` true in both, and both
    // are checked. Changing it back makes it false, and the untouched row is checked once more
    // because it is still invalid, which clears its message. A valid field without a clash is left
    // alone, so nothing is checked merely because the page opened.
    if (isDuplicate || getFieldState(name).invalid) trigger(name);
  }, [isDuplicate, name, trigger, getFieldState]);

  return (
    <FormField
      type="number"
      name={name}
      label="ID"
      defaultValue={row.values.settings.index}
      validation={{
        valueAsNumber: true,
        required: "Required",
        min: { value: 0, message: "Negative" },
        // Uses the same test as the watcher above, so the check that the effect triggers comes to
        // the same answer. The `||` yields true for a pass and the message otherwise, as
        // react-hook-form expects.
        validate: (_index, values) => !isDuplicateId(values, row, rows) || "Duplicate",
      }}
      sx={{ flex: "0 0 92px" }}
    />
  );
}
