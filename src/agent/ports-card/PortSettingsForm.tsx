import AddIcon from "@mui/icons-material/Add";
import DeleteOutlinedIcon from "@mui/icons-material/DeleteOutlined";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect } from "react";
import { type FieldValues, type UseFormReturn, useFieldArray, useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import type { PortFormValues } from "./usePortsScannedCard";

export const PROTOCOL_LABELS = { HTTP: "HTTP", HTTPS: "HTTPS", TELNET: "Telnet", SSH: "SSH", RAW: "Other" };
const PROTOCOLS = Object.entries(PROTOCOL_LABELS).map(([value, label]) => ({ value, label }));

const descriptionRules = { required: "Description is required", maxLength: { value: 32, message: "Maximum 32 characters allowed" } };
const portRules = {
  required: "Port is required",
  pattern: { value: /^[1-9]\d*$/, message: "Must be a positive number" },
  validate(text: string, values: FieldValues) {
    if (Number(text) > 65535) return "Port must be between 1 and 65535";
    return (values as PortFormValues).ports.filter(({ port }) => Number(port) === Number(text)).length <= 1 || "Port must be unique";
  },
};

type Props = { id: string; form: UseFormReturn<PortFormValues>; onSave(values: PortFormValues): unknown };

export function PortSettingsForm({ id, form, onSave }: Props) {
  const { control, trigger } = form;
  const { fields, append, remove } = useFieldArray({ control, name: "ports" });
  const typedPorts = JSON.stringify(useWatch({ control, name: "ports" }).map(({ port }) => port));

  // A change in one row can make or end a clash in another.
  useEffect(() => {
    const ports: string[] = JSON.parse(typedPorts);
    trigger(ports.flatMap((port, index) => (port ? [`ports.${index}.port` as const] : [])));
  }, [typedPorts, trigger]);

  return (
    <FormV2 id={id} formContext={form} onSuccess={onSave}>
      <Stack divider={<Divider sx={{ display: { sm: "none" } }} />} sx={{ gap: 3, pt: 2 }}>
        {fields.map((field, index) => (
          <PortSettingsRow key={field.id} index={index} onRemove={() => remove(index)} />
        ))}
      </Stack>
      <Button variant="text" startIcon={<AddIcon />} onClick={() => append({ desc: "Default", port: "", protocol: "HTTP" })}>
        ADD PORT
      </Button>
    </FormV2>
  );
}

const rowLayout = {
  display: "grid",
  alignItems: "start",
  gap: 2,
  gridTemplateColumns: { xs: "1fr 1fr auto", sm: "24px 1fr 120px 160px auto" },
};

function PortSettingsRow({ index, onRemove }: { index: number; onRemove(): void }) {
  const field = (name: string) => ({ name: `ports.${index}.${name}`, required: true, fullWidth: true, sx: { minHeight: 64 } });
  return (
    <Box sx={rowLayout}>
      <Typography sx={{ display: { xs: "none", sm: "block" }, pt: 2 }}>{index + 1}</Typography>
      <Box sx={{ gridColumn: { xs: "1 / -1", sm: "auto" } }}>
        <FormField {...field("desc")} label="Description" validation={descriptionRules} />
      </Box>
      <FormField {...field("port")} label="Port" validation={portRules} slotProps={{ htmlInput: { inputMode: "numeric" } }} />
      <FormField
        {...field("protocol")}
        type="select"
        label="Protocol"
        options={PROTOCOLS}
        validation={{ required: "Protocol is required" }}
      />
      <IconButton aria-label={`Delete row ${index + 1}`} onClick={onRemove}>
        <DeleteOutlinedIcon />
      </IconButton>
    </Box>
  );
}
