import ErrorIcon from "@mui/icons-material/Error";
import Card from "@mui/material/Card";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { isOnline } from "~/services/devices/ConnectionState";
import type { DeviceFacts } from "~/services/devices/deviceDetails";

export type AgentCardProps = { agent: DeviceFacts };

type Props = {
  title: string;
  connectionState: string | undefined;
  description?: string;
  actionRight?: ReactNode;
  /** A row under the header. */
  customContent?: ReactNode;
  children?: ReactNode;
};

export function ProToolsCard({ title, connectionState, description, actionRight, customContent, children }: Props) {
  const isConnected = isOnline(connectionState);
  return (
    <Card variant="outlined" sx={{ display: "flex", flexDirection: "column", gap: 3, width: "100%", height: "100%", p: 4 }}>
      <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2 }}>
        <Typography variant="h5" sx={{ fontWeight: 400 }}>
          {title}
        </Typography>
        {!isConnected && <ErrorIcon color="error" role="img" aria-hidden={false} aria-label="Error icon" />}
        {actionRight && (
          <Stack direction="row" sx={{ ml: "auto", flexWrap: "wrap", gap: 2 }}>
            {actionRight}
          </Stack>
        )}
      </Stack>
      {customContent}
      {description && <Typography color={isConnected ? "textPrimary" : "textDisabled"}>{description}</Typography>}
      {children}
    </Card>
  );
}
