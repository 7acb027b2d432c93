import Container from "@mui/material/Container";
import type { ReactNode } from "react";

// Its footer can only stay in view when its body is what scrolls.
const fullHeightForPageContent = { "&:has(> .pageContent)": { height: "100%" } };

export function BaseLayout({ page, children }: { page: string; children?: ReactNode }) {
  return (
    <Container id={`layout-${page}`} maxWidth={false} sx={fullHeightForPageContent}>
      {children}
    </Container>
  );
}
