/*
 * Keeps the open state that links a thumbnail to its full-screen viewer: a press sets it, and
 * closing the viewer resets it.
 */
import { useState } from "react";
import { PhotoButton, type PhotoButtonProps } from "./PhotoButton";
import { PhotoViewerModal } from "./PhotoViewerModal";

/** A pin's photo and its viewer. */
export function ViewablePhoto(photo: Omit<PhotoButtonProps, "onPress">) {
  // While false, the viewer gets null instead of the photo's uri, which keeps it closed.
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <PhotoButton {...photo} onPress={() => setOpen(true)} />
      <PhotoViewerModal uri={isOpen ? photo.photoUri : null} onClose={() => setOpen(false)} />
    </>
  );
}
