/*
 * Shows a Keystead project's account, status and controller, with controls to manage it, resolve
 * account issues or move the customer to Zephra. One hook supplies the card's values, links and
 * dialog, while ZephraUpgrade reads the subscription invite separately. The dialog is drawn at the
 * end of the card from the same hook result that handles the Resolve button.
 */
import Download from "@mui/icons-material/Download";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { Link } from "react-router";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { EmailText } from "~/ui/text/EmailText";
import { TruncatedText } from "~/ui/text/TruncatedText";
import type { AutomationController } from "../project/controllerRows";
import { useKeysteadProjectSettingsCard } from "../required-actions/useKeysteadProjectSettingsCard";
import { InviteUserToUpgradeDialog } from "../subscriptions/InviteUserToUpgradeDialog";
import { useSubscriptionInviteActions } from "../subscriptions/useSubscriptionInviteActions";
import { CardFrame, CardHeading, Field, FieldLink, Fields } from "./cardParts";

/**
 * The tooltip takes the plain text even where `content` is an element, as for the email. With no
 * email, `content` is passed as undefined and falls back to `text`, which is undefined too, so the
 * field stays empty.
 */
const truncated = (text?: string, content: ReactNode = text) => (
  <TruncatedText variant="body1" maxLines={3} showTooltip tooltipTitle={text}>
    {content}
  </TruncatedText>
);

export function KeysteadProjectSettingsCard(props: { controller: AutomationController; projectType?: string }) {
  // Call this once and share the result: the Resolve button, the dialog and its selected account
  // all come from it. The Resolve button also waits for loading to end, so it isn't offered on
  // half-read data.
  const card = useKeysteadProjectSettingsCard(props);
  return (
    <CardFrame id="keysteadProjectSettings_card">
      <CardHeading title="Keystead Project Settings" description="Manage primary controller and configure project settings">
        <ZephraUpgrade />
        {card.shouldShowResolveButton && !card.isLoadingData && (
          <Button size="small" color="error" onClick={card.handleResolveClick}>
            Resolve Account Issues
          </Button>
        )}
        <Button variant="text" component={Link} to={card.manageRedirectionPath} disabled={card.isDisabledManage}>
          Manage
        </Button>
      </CardHeading>
      <Fields>
        <Field label="Account">
          <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
            {truncated(card.accountName)}
            <ReasonIcon severity="warning" reason={card.disableManageDescription} />
          </Stack>
        </Field>
        <Field label="Email">{truncated(card.email, card.email && <EmailText address={card.email} />)}</Field>
        <Field label="Status">{truncated(card.statusInfo)}</Field>
        <Field label="Common Name">{truncated(card.commonName)}</Field>
        <Field label="Primary Controller">
          <FieldLink to={card.deviceDetailsLink}>{card.controllerName}</FieldLink>
        </Field>
        <Field label="Room">
          <FieldLink to={card.roomLink}>{card.roomName}</FieldLink>
        </Field>
        <Field label="OS Version">{card.osVersion || "-"}</Field>
      </Fields>
      <DialogHost dialog={card.dialog} closeDialog={card.closeDialog} selectedResolutionAction={card.selectedLocationAccount} />
    </CardFrame>
  );
}

/**
 * Kept apart from the card because its state comes from the subscription hook and not from the
 * project's settings.
 */
function ZephraUpgrade() {
  const invite = useSubscriptionInviteActions();
  // Once the invitation is accepted the customer gets a link to the upgrade. Until then the dealer
  // gets a button that invites, or changes an invitation, with the hook's message beside it.
  const offer = invite.zephraInviteAccepted ? (
    <Button variant="text" component={Link} to={invite.zephraUpgradeLink} startIcon={<Download />}>
      Upgrade to Zephra
    </Button>
  ) : (
    <>
      <ReasonIcon severity="warning" reason={invite.infoMessage} />
      <Button variant="text" onClick={invite.handleClickInviteUpgrade}>
        Invite Customer to Zephra
      </Button>
    </>
  );
  // Buttons and dialog have separate conditions. The dialog depends on
  // `zephraInviteUpgradeEnabled`, the same value that makes KeysteadSubscriptionCard leave out its
  // own invite button, so the two cards should be changed together.
  return (
    <>
      {invite.showZephraButtons && offer}
      {invite.zephraInviteUpgradeEnabled && (
        <InviteUserToUpgradeDialog
          open={invite.inviteUpgradeOpened}
          close={invite.handleCloseModal}
          locationId={invite.locationId}
          modifyInvite={invite.hasPendingInvite}
        />
      )}
    </>
  );
}
