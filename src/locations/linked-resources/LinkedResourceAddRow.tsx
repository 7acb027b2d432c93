/*
 * Offers a form row for a new linked resource. The typed values live in local state until they are
 * submitted; changes.create then receives a whole record, and a successful save closes the row
 * through onClose. While a change is being saved, both buttons are disabled.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useEffect, useRef, useState } from "react";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { Input } from "~/ui/older/fields/Input";
import { LegacyForm } from "~/ui/older/form/LegacyForm";
import { LinkedResourceTypeMenu } from "./LinkedResourceTypeMenu";
import { ADDRESS_PRESET, addressRule, MAX_NAME_LENGTH, nameRule, withoutDoubledPreset } from "./linkedResource";
import type { ResourceChanges } from "./useResourceChanges";

const SCROLL_DELAY_MS = 150;

type Props = { locationId: string; changes: ResourceChanges; onClose: () => void };

export function LinkedResourceAddRow({ locationId, changes, onClose }: Props) {
  const [type, setType] = useState("link");
  const [name, setName] = useState("");
  // The field starts with the preset already in it; later input passes through
  // withoutDoubledPreset before it is stored.
  const [url, setUrl] = useState(ADDRESS_PRESET);

  const row = useRef<HTMLDivElement>(null);
  // Scrolls once, 150 ms after the row first appears. The cleanup stops the timer if the row
  // closes sooner.
  useEffect(() => {
    const timer = setTimeout(() => row.current?.scrollIntoView({ behavior: "smooth", block: "end" }), SCROLL_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);

  async function save() {
    // The id, date and user are sent empty, as this form has no values for them, and a new
    // resource does not start as a favourite.
    const resource = { linkedResourceId: "", locationId, name, type, url, isFavorite: false, dateModified: "", lastUserModified: "" };
    // A falsy result keeps the row open with everything typed, so the user can try again.
    if (await changes.create(resource)) onClose();
  }

  return (
    <LegacyForm aria-label="New resource" onSubmit={save}>
      <Box
        ref={row}
        sx={{ display: "grid", gridTemplateColumns: { md: "240px 1fr 1fr auto" }, alignItems: "start", gap: 2, px: "10px", py: 3 }}
      >
        <div>
          <LinkedResourceTypeMenu type={type} onChange={setType} />
        </div>
        <Input
          name="Name"
          placeholder="Resource Name"
          required
          maxLength={MAX_NAME_LENGTH}
          validators={[nameRule]}
          value={name}
          onChange={setName}
        />
        <Input
          name="Address"
          placeholder="Address"
          type="url"
          required
          validators={[addressRule]}
          errorMessage={addressRule.message}
          value={url}
          onChange={(typed) => setUrl(withoutDoubledPreset(typed))}
        />
        <Stack direction="row" sx={{ justifyContent: "flex-end", gap: 2 }}>
          <Button variant="text" disabled={changes.isSaving} onClick={onClose}>
            Cancel
          </Button>
          <SubmitButton size="medium" disabled={changes.isSaving}>
            Save
          </SubmitButton>
        </Stack>
      </Box>
    </LegacyForm>
  );
}
