/*
 * Offers three buttons that each fail at a different moment: while rendering, in a click handler
 * and in an effect. The first and the last set a state flag, and the error follows from the render
 * that this causes. React hands both of these to the nearest error boundary. The click handler
 * throws directly, outside rendering, so its error reaches the recovery panel only through a
 * listener on the window.
 */
import Button, { type ButtonProps } from "@mui/material/Button";
import Container from "@mui/material/Container";
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { useEffect, useState } from "react";

/**
 * Renders nothing until the flag is set, and then throws during rendering itself, which is the
 * case error boundaries are made for.
 */
function CrashComponent({ shouldCrash, message }: { shouldCrash: boolean; message: string }) {
  if (shouldCrash) throw new Error(message);
  return null;
}

/**
 * Everything except title and text goes on to the button, including the children that become its
 * label. Taking title out also keeps it from turning into a tooltip on the button.
 */
function CrashOption({ title, text, ...button }: ButtonProps & { title: string; text: string }) {
  return (
    <Paper variant="outlined" sx={{ mt: 3, p: 3 }}>
      <Typography variant="h3" component="h2" gutterBottom>
        {title}
      </Typography>
      <Typography sx={{ mb: 2 }}>{text}</Typography>
      <Button {...button} />
    </Paper>
  );
}

/** For developers, reached only by its address: provokes each kind of failure that ends in the recovery panel. */
export function CrashTestPage() {
  const [showsCrashComponent, setShowsCrashComponent] = useState(false);
  const [crashesAfterRender, setCrashesAfterRender] = useState(false);

  // The first run finds false and does nothing. The click changes the dependency, so the effect
  // runs again after the next render has been committed and throws there.
  useEffect(() => {
    if (crashesAfterRender) throw new Error("Immediate crash on component mount");
  }, [crashesAfterRender]);

  return (
    <Container maxWidth="md" sx={{ py: 4 }}>
      <Typography variant="h2" component="h1" gutterBottom>
        Global Error Boundary Test
      </Typography>
      <Typography>This simple component lets you test if your GlobalErrorBoundary is working properly.</Typography>
      <CrashOption
        title="Test Option 1: Render Error"
        text="This option renders a component that immediately throws an error. Error boundaries should catch this type of error."
        onClick={() => setShowsCrashComponent(true)}
      >
        Render Crash Component
      </CrashOption>
      <CrashOption
        title="Test Option 2: Direct Error"
        text="This button throws an error in its click handler. Error boundaries do not catch such errors by default."
        color="error"
        onClick={() => {
          throw new Error("Direct crash from button click");
        }}
      >
        Directly Crash App
      </CrashOption>
      <CrashOption
        title="Test Option 3: Immediate Crash"
        text="This will cause an immediate crash on the next render."
        color="secondary"
        onClick={() => setCrashesAfterRender(true)}
      >
        Crash On Next Render
      </CrashOption>
      <CrashComponent shouldCrash={showsCrashComponent} message="Error from rendered component" />
    </Container>
  );
}
