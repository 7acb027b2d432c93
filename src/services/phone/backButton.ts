import { getPlatform } from "./platform";

/** One that answers false leaves the press to the next. */
type BackHandler = () => unknown;

const handlers: BackHandler[] = [];

/** Takes over the phone's back button until the returned function is called. The newest handler is asked first. */
export function onBackButton(handler: BackHandler): () => void {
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
    if (handlers.toReversed().some((handle) => handle() !== false)) return;
    if (canGoBack) history.back();
    else App.exitApp();
  });
}
