/*
 * Lays out a project's labelled values, in full or compact form, and defines the props shared by
 * the project cards. The full form looks up account details by device id; the compact one uses
 * what the controller row already holds.
 */
import type { ReactNode } from "react";
import { EmailText } from "~/ui/text/EmailText";
import { useControllerAccountInfo } from "../account/useControllerAccountInfo";
import type { AutomationController } from "../project/controllerRows";
import type { Availability } from "./availability";
import { Field, Fields, ManagedElsewhereAlert } from "./cardParts";
import type { UpgradeAction } from "./ProjectSubscriptionCard";

/** What the card of a project takes, in both generations. */
export type ProjectCardProps = {
  /** From 1. */
  order: number;
  controller: AutomationController;
  /**
   * The path ends before the device id, which the card appends.
   */
  manage: Availability & { redirectionPath: string };
  /**
   * Left out, the subscription half has no invite button.
   */
  upgrade?: UpgradeAction;
  locationId: string;
  isDealerMappingError: boolean;
};

type Props = Pick<ProjectCardProps, "controller"> & { idPrefix: string; controllerName: ReactNode };

/** Another dealer's project shows nothing of its account. */
export function ProjectFields(props: Props & { roomName: ReactNode; isDealerMappingError: boolean }) {
  const { idPrefix, controller, controllerName, roomName, isDealerMappingError } = props;
  // Read by device id, so two projects side by side each get their own account. It is also read
  // under a mapping error, since the OS version is still shown then. Until `accData` arrives the
  // labels stand with empty values.
  const { accData } = useControllerAccountInfo(controller.deviceId);
  // Joins prefix and suffix for the id: "automationProject1_" and "email" give
  // "automationProject1_email".
  const field = (suffix: string, label: string, value: ReactNode) => (
    <Field id={idPrefix + suffix} label={label}>
      {value}
    </Field>
  );

  return (
    <>
      {isDealerMappingError && <ManagedElsewhereAlert />}
      <Fields>
        {!isDealerMappingError && (
          <>
            {field("account", "Account", accData?.accountName)}
            {field("email", "Email", accData?.email && <EmailText address={accData.email} />)}
            {field("status", "Status", controller.statusInfo)}
          </>
        )}
        {field("controller", "Primary Controller", controllerName)}
        {!isDealerMappingError && field("commonname", "Common Name", accData?.commonName)}
        {field("room", "Room", roomName)}
        {field("osversion", "OS Version", accData?.osVersion)}
      </Fields>
    </>
  );
}

/**
 * Makes no account request, which is why it can show the status and the controller but no account
 * or email.
 */
export function CompactProjectFields({ idPrefix, controller, controllerName }: Props) {
  return (
    <Fields columns={{ xs: 1, sm: 2 }}>
      <Field id={`${idPrefix}status`} label="Status">
        {controller.statusInfo}
      </Field>
      <Field id={`${idPrefix}controller`} label="Primary Controller">
        {controllerName}
      </Field>
    </Fields>
  );
}
