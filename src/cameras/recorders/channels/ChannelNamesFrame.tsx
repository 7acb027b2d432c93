/*
 * Holds what the pages for channel names share: the rule for a valid name, the save routine and
 * the frame with title, back arrow and buttons. The page keeps the names itself and gives the
 * frame only `canSave` and `onSave`. A submit runs the page's `onSave`, which calls `save` with an
 * edit for one channel, and that edit is mapped over the whole list before it is sent.
 */
import Stack from "@mui/material/Stack";
import { type ReactNode, use } from "react";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { type RecorderChannelInfo, storedRecorderChannels } from "~/services/slices/recorderChannels.slice";
import { FormActions } from "~/ui/form/FormActions";
import { LegacyFormContext } from "~/ui/older/form/LegacyFormContext";
import { PageContent } from "~/ui/page/PageContent";
import { PageTitle } from "~/ui/page/PageTitle";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useUpdateRecorderChannelsMutation } from "./channelSettings.slice";

export const MAX_CHANNEL_NAME_LENGTH = 32;

/**
 * Blanks alone are refused, but the length counts them: 30 letters and 3 trailing spaces make 33
 * and fail.
 */
export const isValidChannelName = (name: string) => name.trim() !== "" && name.length <= MAX_CHANNEL_NAME_LENGTH;

/** Sends the whole list, as `edit` makes it of a fresh one, and goes back when it is stored. */
export function useSaveChannels(success?: string) {
  const { url, params } = useDeviceMatch();
  const { deviceId } = params;
  const [updateRecorderChannels] = useUpdateRecorderChannelsMutation();
  const { enqueueSuccessSnackbar, enqueueWarningSnackbar } = useSnackbar();
  const { goBackOr } = useLeaveScreen();

  async function save(edit: (channel: RecorderChannelInfo) => RecorderChannelInfo) {
    try {
      // Without `unwrap` a refused request would resolve with an error object, and the code below
      // would go on as if the names were stored.
      await storedRecorderChannels(deviceId).change(({ channels }) =>
        updateRecorderChannels({ deviceId, channels: channels.map(edit) }).unwrap(),
      );
      // A caller that gives no text leaves the page without a message.
      if (success) enqueueSuccessSnackbar(success);
      goBackOr(url);
    } catch {
      // The user stays on the page, so what was typed is still there for another try.
      enqueueWarningSnackbar("Your channels have not been saved.");
    }
  }

  return { save };
}

type Props = { title: string; description: string; canSave: boolean; onSave(): Promise<void>; children: ReactNode };

/** The frame of the two older pages that name a recorder's channels. */
export function ChannelNamesFrame({ title, description, canSave, onSave, children }: Props) {
  const { url } = useDeviceMatch();
  const { goBackOr } = useLeaveScreen();
  const leave = () => goBackOr(url);

  // `onSubmit` checks `canSave` again, so a submit that does not come from the disabled button
  // sends nothing either.
  return (
    <PageContent
      header={<PageTitle backArrow backClickHandler={leave} title={title} description={description} />}
      onSubmit={() => canSave && onSave()}
      footer={<ActionBar canSave={canSave} onCancel={leave} />}
    >
      <Stack spacing={3} sx={{ pb: 3 }}>
        {children}
      </Stack>
    </PageContent>
  );
}

/**
 * A component of its own, so that the context is read where the footer is rendered and not above
 * it in `ChannelNamesFrame`.
 */
function ActionBar({ canSave, onCancel }: { canSave: boolean; onCancel(): void }) {
  const { isLoading } = use(LegacyFormContext);
  return <FormActions onCancel={onCancel} confirmButtonDisabled={!canSave} isLoading={isLoading} sx={{ py: 2 }} />;
}
