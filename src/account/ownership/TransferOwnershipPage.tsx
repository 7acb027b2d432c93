/*
 * Draws the form for handing the company to another user and choosing the groups to join.
 * `useTransferOwnership` does the reading and writing, while this page shows one of three states:
 * waiting, failed with a reload, or the form. The form is mounted only when both lists are there,
 * and its values reach `submitTransfer` in the shape of `TransferForm`. The back arrow and Cancel
 * share `handleCancel`.
 */
import ErrorOutlined from "@mui/icons-material/ErrorOutlined";
import SwapHoriz from "@mui/icons-material/SwapHoriz";
import Alert from "@mui/material/Alert";
import Box from "@mui/material/Box";
import LinearProgress from "@mui/material/LinearProgress";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { KeyboardEvent, ReactNode } from "react";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { MultiSelectElement } from "~/ui/fields/multi-select/MultiSelectElement";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageTitle } from "~/ui/page/PageTitle";
import { type TransferForm, useTransferOwnership } from "./useTransferOwnership";

/** Whoever chooses groups by Enter may press it once too often, and could not take the company back. */
function keepCompanyFromEnter(event: KeyboardEvent) {
  // Browsers submit a form when Enter is pressed in one of its text inputs, and preventing the
  // default stops that. The check of the target leaves buttons alone, so Enter on a focused
  // Confirm still submits. The event bubbles up from the field, whose own handlers have seen it by
  // then and can still use Enter to choose an option.
  if (event.key === "Enter" && event.target instanceof HTMLInputElement) event.preventDefault();
}

export function TransferOwnershipPage() {
  const { users, groups, isLoading, isError, reload, submitTransfer, handleCancel } = useTransferOwnership();

  // Each group becomes an option whose `id` is what `submitTransfer` sends later: the group
  // "help-desk" named "Help Desk" turns into id and value "help-desk" with the label "Help Desk".
  // Owner groups stay visible in the list but are disabled.
  return (
    <BaseLayout page="transfer-ownership">
      <Box sx={{ py: 3 }}>
        <PageTitle
          backArrow
          backClickHandler={handleCancel}
          IconComponent={SwapHoriz}
          title="Transfer Ownership"
          description="Transfer ownership of this Velmora company account to another employee."
        />
      </Box>
      {isLoading && <LinearProgress aria-label="Loading" />}
      {!isLoading && isError && <ReadFailure text="Failed to load users and groups. Please try again." onReload={reload} />}
      {!isLoading && !isError && (
        <FormV2<TransferForm>
          defaultValues={{ newOwnerUserId: "", transferOwnerToGroupIds: [] }}
          onSuccess={submitTransfer}
          onKeyDown={keepCompanyFromEnter}
        >
          <Alert role="note" severity="error" icon={<ErrorOutlined />}>
            This will transfer ownership of this Velmora company account to another employee.
          </Alert>
          <Stack direction={{ md: "row" }} sx={{ gap: 3, mt: 3 }}>
            <TransferChoiceCard title="Select the new owner" subheader="This user will become the owner of this Velmora company account.">
              <FormField
                type="select"
                name="newOwnerUserId"
                label="Select User"
                allowShrink
                required
                options={users}
                valueKey="userId"
                labelKey="fullName"
              />
            </TransferChoiceCard>
            <TransferChoiceCard title="Select group(s) to join" subheader="Please select one or more groups for your account.">
              <MultiSelectElement
                name="transferOwnerToGroupIds"
                label="New Group(s) *"
                required
                disabledValues
                expandTags
                options={groups.map(({ groupId, name, isOwner }) => ({ id: groupId, value: groupId, label: name, disabled: isOwner }))}
              />
            </TransferChoiceCard>
          </Stack>
          <FormActions
            rightAligned
            closeButtonId="transferOwnership__cancel"
            confirmButtonId="transferOwnership__confirm"
            confirmButtonContent="Confirm"
            onCancel={handleCancel}
          />
        </FormV2>
      )}
    </BaseLayout>
  );
}

/**
 * `flex: 1` gives both cards the same share of the row, and `minWidth: 0` lets a card become
 * narrower than its content, which would otherwise push the row wider.
 */
function TransferChoiceCard({ title, subheader, children }: { title: string; subheader: string; children: ReactNode }) {
  return (
    <Paper variant="outlined" sx={{ flex: 1, minWidth: 0, p: 3 }}>
      <Typography component="h2" sx={{ fontWeight: "bold" }}>
        {title}
      </Typography>
      <Typography variant="body2" color="textSecondary" sx={{ mb: 3 }}>
        {subheader}
      </Typography>
      {children}
    </Paper>
  );
}
