import { getEnvironmentValue } from "~/services/environment";
import { loadScript } from "~/services/loadScript";

declare global {
  interface Window {
    /** What the script of `FEEDBACK_SCRIPT_URL` must define. It draws into the elements that carry its marker attributes. */
    FeedbackWidget?: (command: "render" | "initChangelog", settings: object) => void;
  }
}

let loading: Promise<void> | undefined;

const isSetUp = (id: string) => Boolean(id && getEnvironmentValue("FEEDBACK_SCRIPT_URL"));
export const hasBoard = () => isSetUp(getEnvironmentValue("FEEDBACK_BOARD_TOKEN"));
export const hasChangelog = () => isSetUp(getEnvironmentValue("FEEDBACK_CHANGELOG_APP_ID"));

/** Nothing when the script can't be had; the next visit tries again. */
async function loadWidget() {
  if (window.FeedbackWidget) return window.FeedbackWidget;
  loading ??= loadScript(getEnvironmentValue("FEEDBACK_SCRIPT_URL"), "feedback-widget").catch(() => {});
  await loading;
  loading = undefined;
  return window.FeedbackWidget;
}

/** The mark also tells that the element has had its command. */
async function send(element: HTMLElement, marker: string, ...command: Parameters<NonNullable<Window["FeedbackWidget"]>>) {
  if (element.hasAttribute(marker)) return;
  element.setAttribute(marker, "");
  const widget = await loadWidget();
  if (element.isConnected) widget?.(...command);
}

/** Without a token the board is shown without single sign-on. */
export function showBoard(element: HTMLElement, ssoToken: string | null) {
  const boardToken = getEnvironmentValue("FEEDBACK_BOARD_TOKEN");
  void send(element, "data-feedback-board", "render", { boardToken, basePath: "/#/feedback", ssoToken });
}

export function showChangelog(button: HTMLElement) {
  const appID = getEnvironmentValue("FEEDBACK_CHANGELOG_APP_ID");
  void send(button, "data-feedback-changelog", "initChangelog", { appID, position: "bottom", align: "left" });
}
