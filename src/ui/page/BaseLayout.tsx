import Container from "@mui/material/Container";
import type { ReactNode } from "react";

export function BaseLayout({ page, children }: { page: string; children?: ReactNode }) {
  return (
    <Container id={`layout-${page}`} maxWidth={false}>
      {children}
    </Container>
  );
}
