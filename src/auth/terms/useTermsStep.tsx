/*
 * Carries out the terms step for both form generations. `accept` posts the ids of the current
 * documents, stores the tokens and reloads the page, while the links read a document and show it.
 * One `message` state holds either a document or a failure, so a new one replaces the last and a
 * single dialog serves both.
 */
import { useState } from "react";
import { reloadPage } from "~/services/page";
import { SanitizedHtml } from "~/ui/html/SanitizedHtml";
import type { LoginResponse } from "../login/login.slice";
import { MessageDialog } from "../MessageDialog";
import { storeTokens } from "../tokens";
import { acceptTermsOfService, getPrivacyPolicy, getTermsOfService, type TermsDocument } from "./termsRequests";

type Alert = { title: string; text?: string };
type Message = Alert | { title: string; html: string };

/** What the terms step of either generation does, and the dialog in which it shows documents and failures. */
export function useTermsStep({ nextActionId = "", cannyToken }: LoginResponse, dialogTitleId: string) {
  const [message, setMessage] = useState<Message>();

  async function accept() {
    try {
      // The ids are read at the moment of acceptance and sent as strings: an id of 12 becomes
      // "12".
      const termsOfServiceId = (await getTermsOfService())?.termsOfServiceId?.toString();
      const privacyPolicyId = (await getPrivacyPolicy())?.privacyPolicyId?.toString();
      await acceptTermsOfService({ termsOfServiceId, privacyPolicyId, nextActionId });
      // Comes after the post, so a refused acceptance stores nothing. The reload comes last, when
      // both tokens are in place.
      storeTokens({ cannyToken });
      reloadPage();
    } catch {
      setMessage({ title: "Error", text: "There was an error accepting Terms of Service. Try again later!" });
    }
  }

  async function show(read: () => Promise<TermsDocument | undefined>, title: string, failure: Alert) {
    // A failed read and an empty list both end as undefined, and so in the same failure message.
    const found = await read().catch(() => undefined);
    setMessage(found ? { title, html: found.html } : failure);
  }

  // Only a document has `html`. This decides the dialog's width, its button text and whether the
  // body is drawn as HTML.
  const isDocument = message && "html" in message;
  return {
    accept,
    links: {
      onClickTermsOfService: () =>
        show(getTermsOfService, "Velmora Terms of Use and Privacy Policy", { title: "There was an error getting Terms of Service" }),
      onClickPrivacyPolicy: () =>
        show(getPrivacyPolicy, "Velmora Privacy Policy", { title: "Error", text: "Error loading Privacy Policy" }),
    },
    dialog: message && (
      <MessageDialog
        title={message.title}
        titleId={dialogTitleId}
        maxWidth={isDocument ? "md" : "sm"}
        buttonText={isDocument ? "Close" : "OK"}
        onClose={() => setMessage(undefined)}
      >
        {isDocument ? <SanitizedHtml html={message.html} /> : message.text}
      </MessageDialog>
    ),
  };
}
