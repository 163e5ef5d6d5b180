import modelAddress from '@mediapipe/face_detection/face_detection_short_range.tflite?url';
import { fetchWithProgress, type Progress } from '../../platform/fetchWithProgress';
import { findFaces } from './findFaces';
import { NeuralModel } from './model/NeuralModel';

const ABOUT_BYTES = 229_000;
/** Of the picture: a face farther away can't be compared with a card's. */
const LEAST_WIDTH = 0.1;

/** Tells on the phone itself whether a photo shows somebody's face. It doesn't tell a person from a photo of one. */
export class FaceCheck {
  private constructor(private readonly model: NeuralModel) {}

  static async load(onProgress: Progress): Promise<FaceCheck> {
    return new FaceCheck(new NeuralModel(await fetchWithProgress(modelAddress, ABOUT_BYTES, onProgress)));
  }

  async showsFace(photo: Blob): Promise<boolean> {
    const picture = await createImageBitmap(photo);
    const faces = findFaces(this.model, picture);
    picture.close();
    return faces.some(({ width }) => width >= LEAST_WIDTH);
  }
}
