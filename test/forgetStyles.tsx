import { __unsafe_useEmotionCache } from "@emotion/react";
import { StyledEngineProvider } from "@mui/material/styles";
import { renderHook } from "@testing-library/react";
import type { PropsWithChildren } from "react";

const AppStyles = ({ children }: PropsWithChildren) => <StyledEngineProvider injectFirst>{children}</StyledEngineProvider>;

/** happy-dom tries every rule of the document for each computed style, so the styles of earlier files would slow all later ones. */
export function forgetStyles() {
  for (const wrapper of [AppStyles, undefined]) {
    const { result, unmount } = renderHook(__unsafe_useEmotionCache, { wrapper });
    unmount();
    result.current?.sheet.flush();
    if (result.current) result.current.inserted = {};
  }
}
