/*
 * Draws the reset button that the factory reset widgets share; asking for confirmation and
 * resetting are left to `onClick`.
 */
import SettingsBackupRestoreIcon from "@mui/icons-material/SettingsBackupRestore";
import Button from "@mui/material/Button";
import type { MouseEvent } from "react";

type Props = { label?: string; disabled?: boolean; isLoading?: boolean; onClick: () => void };

export function FactoryResetButton({ label = "Reset", disabled = false, isLoading = false, onClick }: Props) {
  function press(event: MouseEvent) {
    // Keeps the press from also triggering click handlers on the elements around the button.
    event.stopPropagation();
    onClick();
  }

  return (
    <Button
      id="WidgetFactoryReset__button"
      variant="outlined"
      color="error"
      startIcon={<SettingsBackupRestoreIcon />}
      disabled={disabled}
      loading={isLoading}
      loadingPosition="start"
      onClick={press}
    >
      {label}
    </Button>
  );
}
