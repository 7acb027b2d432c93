import { getPlatform } from "./platform";

const handlers: (() => void)[] = [];

/** Takes over the phone's back button until the returned function is called. Only the newest handler hears a press. */
export function onBackButton(handler: () => void): () => void {
  handlers.push(handler);
  return () => {
    const position = handlers.lastIndexOf(handler);
    if (position >= 0) handlers.splice(position, 1);
  };
}

export async function listenToBackButton() {
  if (!getPlatform().isNative) return;
  const { App } = await import("@capacitor/app");
  await App.addListener("backButton", ({ canGoBack }) => {
    const topmost = handlers.at(-1);
    if (topmost) topmost();
    else if (canGoBack) history.back();
    else App.exitApp();
  });
}
