import type { ComponentProps } from "react";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { PageBase } from "~/ui/page/PageBase";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";

/** A sub-page of the open device. Opened by its address, its arrow leads to `parent`, a page below the device. */
export function AudioPage({ parent = "configure", ...props }: ComponentProps<typeof PageBase> & { parent?: string }) {
  const { url } = useDeviceMatch();
  const { goBackOr } = useLeaveScreen();
  return <PageBase backClickHandler={() => goBackOr(`${url}/${parent}`)} {...props} />;
}
